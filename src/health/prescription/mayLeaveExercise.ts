import { askUser } from '../../ui/overlays/appDialog'

/** Whoever leaves an exercise before it's uploaded loses it, so they are asked first. */
export const mayLeaveExercise = () => askUser({ title: '您还未完成，确定要退出吗？', content: null })
