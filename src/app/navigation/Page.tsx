import { type ComponentType, useSyncExternalStore } from 'react'
import { log } from '../../platform/log'
import { BaseModel } from '../../ui/BaseModel'
import { type Layer, layerStack } from '../../ui/layers/LayerStack'
import { LoadingView, NetworkErrorView } from '../../ui/states/StateViews'
import { PageFrame } from './PageFrame'

/** The part of a page that is loaded when it is first opened. */
export interface PageModule<Args, Result> {
  Model: new (page: Page<Args, Result>) => PageModel<Args, Result>
  View: ComponentType<{ model: never }>
}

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
  return { Model, View: View as ComponentType<{ model: never }> }
}

/** An open page. It outlives its view: the model is made when the page opens and disposed when it closes. */
export class Page<Args = unknown, Result = unknown> implements Layer {
  readonly kind = 'page'
  readonly closed: Promise<Result | undefined>
  model?: PageModel<Args, Result>
  private view?: ComponentType<{ model: never }>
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
    return layerStack.has(this as Layer)
  }

  get isFirst(): boolean {
    return layerStack.layers[0] === (this as Layer)
  }

  /** No other page or dialog lies above it. */
  get isOnTop(): boolean {
    return layerStack.top === (this as Layer)
  }

  /**
   * Closes the page, with all that was opened above it. A second call does nothing. The first page always stays:
   * there is nothing beneath it.
   */
  readonly close = (result?: Result) => {
    const at = layerStack.layers.indexOf(this as Layer)
    if (at < 1) return
    this.result = result
    layerStack.set(layerStack.layers.slice(0, at))
  }

  back() {
    if (this.model) this.model.back()
    else this.close()
  }

  removed() {
    this.model?.dispose()
    this.loading.dispose()
    this.settle(this.result)
  }

  private readonly load = async () => {
    this.failed = false
    this.model?.dispose()
    this.model = undefined
    this.loading.notify()
    try {
      const { default: module } = await this.definition.load()
      if (this.loading.disposed) return
      this.view = module.View
      this.model = new module.Model(this)
      this.model.start()
    } catch (error) {
      log('page failed to open', this.definition.name, error)
      this.failed = true
    }
    this.loading.notify()
  }

  readonly View = () => {
    useSyncExternalStore(this.loading.subscribe, () => this.loading.version)
    if (this.model && this.view && !this.failed) {
      const View = this.view as ComponentType<{ model: unknown }>
      return <View model={this.model} />
    }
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

  readonly close = (result?: Result) => this.page.close(result)

  /** The back key and the page's own back button. A page that asks first, or refuses, overrides it. */
  back() {
    this.close()
  }
}
