import type { ComponentType } from 'react'
import type { ApiResult } from '../api'
import { log } from '../platform/log'
import { BaseModel } from '../ui/BaseModel'
import { type Layer, layerStack } from '../ui/layers/LayerStack'
import type { LoadingOptions } from '../ui/overlays/loading'
import { SendingOnce } from '../ui/overlays/SendingOnce'
import { type Shown, shown } from '../ui/shown'
import { LoadingView, NetworkErrorView } from '../ui/states/StateViews'
import { useModel } from '../ui/useModel'
import { PageFrame } from './PageFrame'

/** The part of a page that is loaded when it is first opened: it makes the model and what shows it. */
export type PageModule<Args, Result> = (page: Page<Args, Result>) => Shown<PageModel<Args, Result>>

/** A page that can be opened with `openPage`. Areas declare theirs in `pages.ts`. */
export interface PageDefinition<Args, Result> {
  readonly name: string
  readonly load: () => Promise<{ default: PageModule<Args, Result> }>
}

export function definePage<Args = void, Result = void>(
  name: string,
  load: PageDefinition<Args, Result>['load'],
): PageDefinition<Args, Result> {
  return { name, load }
}

/** Ties a view to its model; a page's file exports this by default. */
export function pageModule<Args, Result, M extends PageModel<Args, Result>>(
  Model: new (page: Page<Args, Result>) => M,
  View: ComponentType<{ model: M }>,
): PageModule<Args, Result> {
  return (page) => shown(new Model(page), View)
}

/** An open page. It outlives its view: the model is made when the page opens and disposed when it closes. */
// biome-ignore lint/suspicious/noExplicitAny: a mere `Page` is any page, whatever it takes and answers
export class Page<Args = any, Result = any> implements Layer {
  readonly kind = 'page'
  readonly closed: Promise<Result | undefined>
  private content?: Shown<PageModel<Args, Result>>
  private failed = false
  private result?: Result
  private settle!: (result: Result | undefined) => void
  private readonly loading = new BaseModel()

  constructor(
    readonly definition: PageDefinition<Args, Result>,
    readonly args: Args,
  ) {
    this.closed = new Promise((resolve) => {
      this.settle = resolve
    })
    this.load()
  }

  get isOpen(): boolean {
    return layerStack.has(this)
  }

  get isFirst(): boolean {
    return layerStack.layers[0] === this
  }

  /** The user is on this page, whatever dialog may lie above it. */
  get isCurrent(): boolean {
    return layerStack.topPage === this
  }

  /** See `PageModel`. */
  get isMeasuring(): boolean {
    return this.content?.model.isMeasuring ?? false
  }

  /** See `PageModel`. */
  get isBegun(): boolean {
    return this.content?.model.isBegun ?? false
  }

  get dialogLook(): string | undefined {
    return this.content?.model.dialogLook
  }

  get pageBeneath(): Page | undefined {
    const { layers } = layerStack
    return layers.slice(0, layers.indexOf(this)).findLast((layer) => layer instanceof Page)
  }

  /**
   * Closes the page with its dialogs, but no page that the user has opened above it since. A second call does nothing. The
   * first page always stays: there is nothing beneath it.
   */
  readonly close = (result?: Result) => {
    if (!this.isOpen || this.isFirst) return
    this.result = result
    layerStack.replacePage(this)
  }

  /** The back end has no answers for it any more. What isn't saved yet must not go with that. */
  giveWay() {
    if (!this.isBegun && !this.isMeasuring) this.close()
  }

  back() {
    if (this.content) this.content.model.back()
    else this.close()
  }

  removed() {
    this.content?.model.dispose()
    this.loading.dispose()
    this.settle(this.result)
  }

  covered() {
    this.content?.model.covered()
  }

  uncovered() {
    this.content?.model.uncovered()
    this.seenAgain()
  }

  seenAgain() {
    this.content?.model.seenAgain()
  }

  private readonly load = async () => {
    this.failed = false
    this.content?.model.dispose()
    this.content = undefined
    this.loading.notify()
    try {
      const { default: open } = await this.definition.load()
      if (this.loading.disposed) return
      this.content = open(this)
      this.content.model.start()
    } catch (error) {
      log('page failed to open', this.definition.name, error)
      this.failed = true
    }
    this.loading.notify()
  }

  readonly View: ComponentType = () => {
    useModel(this.loading)
    if (this.content && !this.failed) return <this.content.View />
    return (
      <PageFrame title="" onBack={this.isFirst ? undefined : () => this.close()}>
        {this.failed ? <NetworkErrorView onRetry={this.load} /> : <LoadingView />}
      </PageFrame>
    )
  }
}

/** The model of a page: its arguments, its way to close, and what the back key means to it. */
export class PageModel<Args = void, Result = void> extends BaseModel {
  constructor(readonly page: Page<Args, Result>) {
    super()
  }

  get args(): Args {
    return this.page.args
  }

  /** Runs once when the page has opened: the place for its first requests. */
  start() {}

  /**
   * Another page lies above this one: what moves or sounds on it rests until `uncovered`. The browser neither lays it out
   * nor paints it meanwhile, and web pages and films in it stand still by themselves.
   */
  covered() {}

  uncovered() {}

  /**
   * The user is back on the page from another one, or from another app: what nobody tells the app of may have changed
   * meanwhile.
   */
  seenAgain() {}

  /** Runs again and again while the user looks at the page, for what nobody tells the app. */
  protected everyWhileSeen(milliseconds: number, run: () => void) {
    return this.every(milliseconds, () => {
      if (this.page.isCurrent && !document.hidden) run()
    })
  }

  private readonly sending = new SendingOnce()

  /** Covers the page while something is sent, so that nothing is saved twice. */
  protected sendOnce<Body>(
    body: Body,
    send: (body: Body) => Promise<ApiResult>,
    loading?: LoadingOptions,
  ): Promise<ApiResult> {
    return this.sending.send(body, send, loading)
  }

  /** See `Layer`. */
  get dialogLook(): string | undefined {
    return undefined
  }

  /** Somebody is being measured or treated on it, which only they may interrupt. */
  get isMeasuring(): boolean {
    return false
  }

  /** The user has begun something on it that isn't saved yet: only they may close it. */
  get isBegun(): boolean {
    return false
  }

  readonly close = (result?: Result) => this.page.close(result)

  /** The back key and the page's own back button. A page that asks first, or refuses, overrides it. */
  back() {
    this.close()
  }
}
