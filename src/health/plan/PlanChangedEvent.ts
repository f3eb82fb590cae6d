/** The back end has counted a task as done or taken an edited plan, perhaps after the page for that was left. */
export class PlanChangedEvent {}
