import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { layerStack } from './LayerStack'

/** What a test's user reads in the dialog on top, if there is one. */
export const textOnTop = () =>
  layerStack.top && renderToStaticMarkup(createElement(layerStack.top.View)).replace(/<[^>]+>/g, '')
