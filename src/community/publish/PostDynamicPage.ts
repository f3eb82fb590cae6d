import { postKinds } from './postKinds'
import { postPage } from './postPage'

export default postPage(postKinds.dynamic)
