import { showCustomNoticeDialog } from '../../ui/overlays/notices'
import type { Overlay } from '../../ui/overlays/overlay'
import type { ServiceBill } from './ServiceBill'

/** The last dialog stays until this closes it. */
type Leave = (dialog: Overlay, withRefund: boolean) => void

const titleStyle = { color: 'var(--text-dark)' }

/** Lets the patient choose how to leave health guidance, and decide once they have read what that means. */
export function showWaysToLeave({ status, is_refund }: ServiceBill, leave: Leave) {
  const confirm = (withRefund: boolean, message: string, confirmText = '仍旧退出') =>
    showCustomNoticeDialog({
      title: '终止顾问向您提供服务',
      titleStyle,
      message,
      confirmText,
      onConfirm: (dialog) => leave(dialog, withRefund),
    })
  if (status === 1) return confirm(true, '终止服务后，付款款项将会退还至您的支付账户中', '确认退出')

  const leaveWithout = (choice: Overlay) => {
    choice.close()
    confirm(false, '退出服务后，顾问无权查看您的报告等,选择此项将不会退款，也无法再次向顾问申请')
  }
  const leaveWithRefund = (choice: Overlay) => {
    choice.close()
    confirm(true, '退出服务后，需要向顾问发起退款请求,顾问同意后，退款成功，本次服务结束')
  }
  const withoutRefund = '退出服务，不退款'
  showCustomNoticeDialog({
    title: '选择退出服务类型',
    titleStyle,
    buttonWidth: '3.2rem',
    message: '退出服务后，顾问无权查看您的报告等',
    ...(is_refund === 1
      ? {
          buttonMode: 2,
          cancelText: withoutRefund,
          onCancel: leaveWithout,
          confirmText: '退出服务并退款',
          onConfirm: leaveWithRefund,
        }
      : { confirmText: withoutRefund, onConfirm: leaveWithout }),
  })
}
