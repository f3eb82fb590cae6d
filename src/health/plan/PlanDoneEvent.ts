/** The back end has counted a task as done, perhaps after its page was left. */
export class PlanDoneEvent {}
