/**
 * Games driven by breath. The model of such a page derives from `GamePageModel`, with a new `BreathGroup` for each group
 * of breaths. A game's rules are a class that knows no pictures (`BirdFlight`, `TreeMotion`); its scene moves the layers
 * by hand, once a frame (`useFrames`). Questions over it are asked with `askUser`, as everywhere; a dialog with more in
 * it is a `showGameDialog`. Places in a ranking stand in a `PlaceTable`.
 *
 * What the user taps to pay or earn beans goes through `sendForBeans`, which loads the balance anew. What else has
 * changed, the page loads after it. The beans of a breath come by themselves: see `Harvest`.
 */
export { openBirdGame, openMicrophoneTrial, openMoneyTree } from './openGames'
