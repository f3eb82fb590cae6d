/**
 * For a page that has more on it than a web page: its model derives from `GeneralWebModel`, which follows the commands of that.
 * It stands apart from `web`, which loads with the first pages.
 */
export { GeneralWebModel } from './GeneralWebModel'
