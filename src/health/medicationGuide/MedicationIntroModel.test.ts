import { expect, test, vi } from 'vitest'
import { testPage } from '../../navigation/testPage'
import { MedicationIntroModel } from './MedicationIntroModel'

test('the web page follows the chosen class, and the search within it', () => {
  const close = vi.fn()
  const page = new MedicationIntroModel(testPage({ initialTab: 1 as const }, close))
  const asked = () => page.url && Object.fromEntries(new URL(page.url, 'https://ombrix.example').searchParams)
  expect(asked()).toEqual({ medication_type: '2' })
  page.selectTab(2)
  expect(asked()).toEqual({ medication_type: '3' })

  page.beginSearch()
  expect(asked()).toBeUndefined()
  for (const medication_name of ['布地奈德 & #1+2%', '']) {
    page.setSearchText(medication_name)
    page.search()
    expect(asked()).toEqual({ medication_type: '3', medication_name })
  }

  page.back()
  expect(asked()).toEqual({ medication_type: '3' })
  page.beginSearch()
  expect(asked()).toBeUndefined()
  page.back()
  page.back()
  expect(close).toHaveBeenCalledOnce()
})
