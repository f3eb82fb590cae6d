import { fullImageUrl } from '../../api/imageUrl'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { showImages } from '../../ui/images/showImages'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { DoctorMessage } from './DoctorMessage'
import styles from './DoctorMessagePage.module.css'

class DoctorMessageModel extends PageModel<{ orderNo: string }> {
  readonly message = this.part(new DoctorMessage(this.args.orderNo))

  override start() {
    this.message.load()
  }
}

function DoctorMessagePage({ model }: { model: DoctorMessageModel }) {
  const { message } = model
  return (
    <PageFrame title="查看留言" background="#fff" onBack={() => model.back()}>
      <ViewStateBody
        model={message}
        onRetry={() => message.load()}
        empty={<EmptyView message="暂无数据" onRefresh={() => message.load()} />}
      >
        {() => {
          const { doctorsname, create_time, content } = message.record!
          const { images } = message
          return (
            <article className={styles.message}>
              <h2>{doctorsname} 医生留言</h2>
              <time>{create_time}</time>
              <p>{content}</p>
              <ul>
                {images.map((image, at) => (
                  <li key={at}>
                    <button type="button" onClick={() => showImages({ images, start: at })}>
                      <NetworkImageView
                        src={fullImageUrl(image)}
                        alt={`图片${at + 1}`}
                        width="100%"
                        height="100%"
                        radius="8px"
                      />
                    </button>
                  </li>
                ))}
              </ul>
            </article>
          )
        }}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(DoctorMessageModel, DoctorMessagePage)
