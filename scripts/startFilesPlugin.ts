import type { HtmlTagDescriptor, Plugin } from 'vite'

/** Brings the two files that every start needs to the phone as fast as it goes. */
export function startFilesPlugin(): Plugin {
  return {
    name: 'start-files',
    apply: 'build',
    // Chrome compiles the first file while it still arrives: most of its functions run at the start anyway, and one by one
    // they hold it up.
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type !== 'chunk' || file.name !== 'app' || !file.isEntry) continue
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
        }
      },
    },
    // What the home shell needs next is there by the time that the first file asks for it.
    transformIndexHtml: {
      order: 'post',
      handler: (_html, { bundle = {} }) =>
        Object.keys(bundle)
          .filter((file) => file.startsWith('assets/home-'))
          .map(preload),
    },
  }
}

function preload(file: string): HtmlTagDescriptor {
  const how = file.endsWith('.css') ? { rel: 'preload', as: 'style' } : { rel: 'modulepreload' }
  return { tag: 'link', injectTo: 'head', attrs: { ...how, crossorigin: true, href: `/${file}` } }
}
