import { beforeEach, vi } from 'vitest'

/** The browser's Cache Storage, which unit tests lack: an empty one for each test. */
beforeEach(() => {
  const shelves = new Map<string, Map<string, { body: Blob; headers: Headers }>>()
  vi.stubGlobal('caches', {
    async open(name: string) {
      const files = shelves.get(name) ?? new Map()
      shelves.set(name, files)
      return {
        async match(address: string) {
          const file = files.get(address)
          return file && new Response(file.body, { headers: file.headers })
        },
        async put(address: string, response: Response) {
          files.set(address, { body: await response.blob(), headers: response.headers })
        },
        delete: async (address: string) => files.delete(address),
      }
    },
    keys: async () => [...shelves.keys()],
    delete: async (name: string) => shelves.delete(name),
  })
})
