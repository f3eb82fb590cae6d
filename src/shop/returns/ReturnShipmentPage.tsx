import { MapPin } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { config } from '../../platform/config'
import { AppButton, CopyButton } from '../../ui/controls/buttons'
import { FormCard, PickerRow, TextRow } from '../../ui/forms/FormCard'
import { useModel } from '../../ui/useModel'
import { ReturnShipmentModel } from './ReturnShipmentModel'
import styles from './ReturnShipmentPage.module.css'

function ReturnShipmentPage({ model }: { model: ReturnShipmentModel }) {
  const { timeLeft, form } = useModel(model)
  return (
    <PageFrame
      title="填写退货快递单号"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.submit()}>确认提交</AppButton>}
    >
      <section className={styles.address}>
        <h2>
          寄回地址
          <CopyButton onClick={() => model.copyAddress()} />
        </h2>
        <p>
          <MapPin size={18} aria-hidden />
          <span>
            {config.returnRecipient}
            <br />
            {config.returnAddress}
          </span>
        </p>
      </section>
      <p className={styles.warning}>
        <span>*请务必填写正确的快递单号</span> <span>如不填写快递单号，将无法完成退款及换货</span>
      </p>
      <section className={styles.notes}>
        <h2>请寄回商品</h2>
        <p>
          请
          {timeLeft ? (
            <>
              在<b>{timeLeft}</b>内
            </>
          ) : (
            '尽快'
          )}
          填写快递单号
        </p>
        <p>请填写正确的快递单号，以免影响退款及换货进度</p>
      </section>
      <FormCard onSubmit={() => model.submit()}>
        <PickerRow
          form={form}
          name="company"
          label="快递公司"
          hint="选择快递公司"
          onPick={() => model.chooseCompany()}
        />
        <TextRow form={form} name="number" label="快递单号" placeholder="点击填写退货快递单号" />
      </FormCard>
    </PageFrame>
  )
}

export default pageModule(ReturnShipmentModel, ReturnShipmentPage)
