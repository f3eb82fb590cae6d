export { TreePicture } from './TreePicture'
