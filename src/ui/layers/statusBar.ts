import { createContext, useContext, useLayoutEffect } from 'react'

/** Whether what asks lies at the top of the screen now: no page covers it, and no shell around it speaks for it. */
export const MeetsStatusBar = createContext(true)

/** Colours the phone's status bar above the installed app like the top of the page beneath it. */
export function useStatusBarColour(colour: string) {
  const meets = useContext(MeetsStatusBar)
  useLayoutEffect(() => {
    if (meets) document.querySelector<HTMLMetaElement>('meta[name="theme-color"]')!.content = colour
  }, [meets, colour])
}

/** The status bar has one colour: here the middle one of the blue gradient. */
export const BLUE_GRADIENT = '#35a6f7'
