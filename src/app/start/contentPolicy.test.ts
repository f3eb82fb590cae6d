import { expect, test } from 'vitest'
import { contentPolicy } from './contentPolicy'

test('the app may ask its own origin and those of the named services, whatever their paths', () => {
  const hosts = [
    'https://api.example/v1/',
    'https://api.example/h5/',
    '/img/',
    '',
    'https://chat.example:8443/',
  ]
  expect(contentPolicy(hosts)).toContain(
    "; connect-src 'self' https://api.example https://chat.example:8443; ",
  )
})
