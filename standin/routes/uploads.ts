import { extname } from 'node:path'
import type { Api } from '../api'
import { fail, ok } from '../reply'

/** Pictures sent to the back end itself, and the token for sending media to the object store. */
export function uploadRoutes(api: Api): void {
  const { state } = api

  api.post('appcommon/uploadimg', async ({ data }) => {
    if (!(data.file instanceof File)) return fail('请选择图片')
    const ending = extname(data.file.name) || data.file.type.replace('image/', '.')
    const path = `images/upload/${state.nextId()}${ending}`
    state.files.set(path, { type: data.file.type, bytes: new Uint8Array(await data.file.arrayBuffer()) })
    // Most pages read the path from "data", the illness description reads it from "path".
    return { ...ok(path, '上传成功'), path }
  })

  api.post('appcommon/getqiniuToken', () => ok(state.uploadToken))
}
