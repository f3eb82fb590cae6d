import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { compileEarlyPlugin } from './scripts/compileEarlyPlugin.ts'
import { precachePlugin } from './scripts/precachePlugin.ts'
import { standInPlugin } from './standin/vitePlugin.ts'

export default defineConfig({
  plugins: [react(), compileEarlyPlugin(), precachePlugin(), standInPlugin()],
  build: {
    target: 'chrome120',
    modulePreload: { polyfill: false },
    // A changed file doesn't rename those that import it, so a small release is a small download.
    chunkImportMap: true,
    rollupOptions: {
      input: { app: 'index.html', sw: 'src/platform/offline/offline.worker.ts' },
      // The first pages come with the first file on purpose, though they're opened as all others are.
      checks: { ineffectiveDynamicImport: false },
      output: {
        entryFileNames: ({ name }) => (name === 'sw' ? 'sw.js' : 'assets/[name]-[hash].js'),
        // One top-level `await` anywhere, and the bundler no longer joins small files that are needed together.
        codeSplitting: {
          groups: [
            // What is seen first comes in one file; the service worker shares nothing with it.
            { name: 'core', tags: ['$initial'], test: (id) => !id.includes('.worker.') },
            // The small controls of nearly every page, the login page too, come in another. Swiping takes more code than all
            // of them together.
            {
              name: 'kit',
              minShareCount: 2,
              test: /src.(ui.(controls(?!.(Swipe|[Cc]alendar))|forms|overlays|states)|account.form)|lucide/,
            },
            // What else the home shell needs then comes in a third.
            { name: 'home', test: /src.(measure.home.TrainingHomeTab|app.links.index)/ },
            // Dozens of small files would hold up a page: what those of an area share comes in one.
            { name: (id) => /src.(\w+)./.exec(id)?.[1] ?? null, debugName: 'area', minShareCount: 2 },
          ],
        },
      },
    },
  },
  optimizeDeps: {
    // Pages are loaded when they're opened: find what they need at start, or the app starts anew in the middle of use.
    entries: ['index.html', 'src/**/*.tsx'],
    // SQLite's own module finds its WebAssembly beside itself.
    exclude: ['@sqlite.org/sqlite-wasm'],
  },
  worker: { format: 'es' },
  // The app's own policy can't say who may show it in a frame: every server has to.
  preview: { headers: { 'Content-Security-Policy': "frame-ancestors 'self'" } },
})
