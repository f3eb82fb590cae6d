import { showToast } from '../../ui/overlays/toast'

/** The back end reminds phones, not browsers. */
export const tellWhereRemindersCome = () => showToast('网页版收不到提醒，请在手机应用中接收', true)
