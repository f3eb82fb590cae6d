/**
 * For a page with more on it than a web page whose commands it follows: its model derives from `GeneralWebModel`. This stands
 * apart from `web`, which comes with the first pages.
 */
export { GeneralWebModel } from './GeneralWebModel'
