/** A breath began (no code), or the button on the trainer was pressed and no page listened (code 54). */
export class DeviceNoticeEvent {
  constructor(readonly code?: number) {}
}

/** The trainer has taken over who is measured. */
export class ContactSelectedEvent {}

/** 1 when the trainer has joined the network; anything else means not yet. */
export class WifiProvisionEvent {
  constructor(readonly result: number) {}
}
