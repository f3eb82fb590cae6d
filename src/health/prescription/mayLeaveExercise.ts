import { askUser } from '../../ui/overlays/appDialog'

/** Whoever leaves an exercise loses it, and a rating isn't given any more, so they are asked first. */
export const mayLeaveExercise = () => askUser({ title: '您还未完成，确定要退出吗？', content: null })
