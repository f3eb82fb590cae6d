import { X } from 'lucide-react'
import { BorderedButton } from '../../ui/controls/buttons'
import { useModel } from '../../ui/useModel'
import type { PaidService } from './PaidService'
import styles from './ServiceBars.module.css'

/** What stands over the chat with an adviser: how much is left of the service, and what the advice is not good for. */
export function ServiceBars({ service }: { service: PaidService }) {
  useModel(service)
  useModel(service.clock)
  const { rights, end } = service.state
  return (
    <div>
      {rights && (
        <div className={styles.rights}>
          <span>{rights.text}</span>
          <BorderedButton
            className={styles.leave}
            aria-disabled={!rights.mayLeave}
            onClick={() => service.leave()}
          >
            退出服务
          </BorderedButton>
        </div>
      )}
      {end && <p className={styles.end}>{end}</p>}
      {service.showsDisclaimer && (
        <div className={styles.disclaimer}>
          <span>顾问的健康指导意见不可用于医疗诊断、处方凭证</span>
          <button type="button" aria-label="关闭提示" onClick={() => service.closeDisclaimer()}>
            <X size={18} aria-hidden />
          </button>
        </div>
      )}
    </div>
  )
}
