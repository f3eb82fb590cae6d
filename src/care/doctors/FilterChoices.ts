import { apiGet, type JsonObject, recordsOf } from '../../api'
import { record, textForm } from '../../api/read'
import { RecordViewModel } from '../../ui/states/RecordViewModel'

/** Something to filter by. The first of each list lets everything through and has no id. */
export interface Choice {
  id: string
  title: string
}

const Choice = record({ id: textForm.or(''), title: textForm.from('title', 'name').or('') })

/** The choices of a filter, which come from the back end. */
export class FilterChoices extends RecordViewModel<readonly Choice[]> {
  private askedFor = async (): Promise<Choice[]> => []

  constructor(private readonly everything: string) {
    super()
  }

  /** Loads others in their place. Nobody has asked for them, so a failure is told only where they'd stand. */
  begin(fetch: (signal: AbortSignal) => Promise<Choice[]>) {
    this.askedFor = () => fetch(this.signal)
    this.retry()
  }

  readonly retry = () => {
    this.forget()
    this.refresh()
  }

  protected async loadData() {
    return [{ id: '', title: this.everything }, ...(await this.askedFor())]
  }
}

export const fetchChoices = (path: string, query?: JsonObject) => async (signal: AbortSignal) =>
  recordsOf(await apiGet(path, query, { signal }), Choice)
