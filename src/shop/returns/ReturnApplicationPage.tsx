import { firstPicture } from '../../api/goodsPictures'
import { DictatedText } from '../../media/voice'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import { Stepper } from '../../ui/controls/Stepper'
import { PicturePicker } from '../../ui/images/PicturePicker'
import { useModel } from '../../ui/useModel'
import { productOf } from './AfterSaleRecord'
import { LONGEST_TEXT, ReturnApplicationModel } from './ReturnApplicationModel'
import styles from './ReturnApplicationPage.module.css'

function ReturnApplicationPage({ model }: { model: ReturnApplicationModel }) {
  const { args, bought, count, reason, text, pictures } = useModel(model)
  const { title, images } = productOf(args.record) ?? {}
  return (
    <PageFrame
      title={args.kind === 1 ? '退货' : '换货'}
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.submit()}>提交</AppButton>}
    >
      <div className={styles.page}>
        <section className={styles.card}>
          <GoodsRow
            picture={firstPicture(images)}
            title={title}
            count={
              <span className={styles.counts}>
                <span>购买数量: {bought}</span>
                <span>申请数量: {count}</span>
              </span>
            }
          />
        </section>
        <section className={styles.rows}>
          <SettingsRow
            divider
            title="申请数量"
            trailing={
              <Stepper label="申请数量" value={count} most={bought} onStep={(by) => model.step(by)} />
            }
          />
          <SettingsRow
            title="申请原因"
            text={reason ?? '请选择申请原因'}
            onClick={() => model.chooseReason()}
          />
        </section>
        <section className={styles.card}>
          <DictatedText
            hint="请描述申请售后服务的具体原因，文字及图片"
            maxLength={LONGEST_TEXT}
            lines={5}
            value={text}
            onChange={(written) => model.set({ text: written })}
            onSaid={(said) => model.write(said)}
          />
          <PicturePicker
            pictures={pictures}
            onChange={(chosen) => model.set({ pictures: chosen })}
            limit={5}
            name="上传凭证"
            limitText="(最多五张)"
            replaces="onTap"
            wide
          />
          {pictures.length > 0 && <p className={styles.hint}>点按图片可重新选择</p>}
          <p className={styles.note}>请描述问题并上传收到商品图片</p>
        </section>
      </div>
    </PageFrame>
  )
}

export default pageModule(ReturnApplicationModel, ReturnApplicationPage)
