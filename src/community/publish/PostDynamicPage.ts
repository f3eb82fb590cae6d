import { postPage } from './PostPage'
import { postKinds } from './postKinds'

export default postPage(postKinds.dynamic)
