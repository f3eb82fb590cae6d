export { openBirdGame, openMicrophoneTrial, openMoneyTree } from './openGames'
