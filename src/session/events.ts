/** Events of the whole app; `fireEvent` and `model.on` carry them. An area keeps its own events in its folder. */

/** The tabs of the home shell, by their places. */
export const HomeTab = { start: 0, history: 1, reports: 2, mine: 3 } as const

/** A tab of the home shell was chosen, also when it was the current one. */
export class HomeTabSelectedEvent {
  constructor(readonly tab: number) {}
}

/** The my page came up, or something on it changed: load the user anew. */
export class UserInfoRefreshEvent {}

/** The data of somebody whose breath is measured have been saved. */
export class PersonSavedEvent {}

export class HideKeyboardEvent {}

/** Asks the home shell to switch to a tab. */
export class ChangeTabBarToHomePageEvent {
  constructor(readonly tab: number) {}
}

/** The session has ended, for whatever reason. */
export class LogoutEvent {}

/** The person-machine check was passed; an SMS code can be asked for with these. */
export class SlideCheckResult {
  constructor(
    readonly token: string,
    readonly sessionid: string,
    readonly sig: string,
  ) {}
}
