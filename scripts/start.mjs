import { installPackages, root } from './prepare.mjs'

installPackages()
process.env.VITE_SIMULATED_DEVICES ??= '1'

const { createServer } = await import('vite')
const server = await createServer({ root })
await server.listen()
const { port } = server.httpServer.address()

console.log(`
  Ombrix        http://localhost:${port}/
  Log in        13800000000 with the password Ombrix123, or register any number:
                SMS codes are printed here
  On a phone    connect it by USB, run "adb reverse tcp:${port} tcp:${port}",
                then open the same address in its Chrome
  Devices       simulated ones, with their controls beside the app on a wide screen;
                "VITE_SIMULATED_DEVICES=0 npm start" leaves you with real ones
  Back end      http://localhost:${port}/standin/ switches troubles on and off
`)
server.bindCLIShortcuts({ print: true })
