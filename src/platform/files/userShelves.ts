import { log } from '../log'

const PREFIX = 'ofUser/'

/** The name for a shelf of `keptFiles` whose files only the user who is logged in may have on the phone. */
export const userShelf = (name: string) => PREFIX + name

/** Also those of parts of the app that haven't been loaded since it started. */
export async function emptyUserShelves() {
  try {
    const names = await caches.keys()
    await Promise.all(names.map((name) => name.startsWith(PREFIX) && caches.delete(name)))
  } catch (error) {
    log('files of the user not removed', error)
  }
}
