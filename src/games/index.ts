export { openMicrophoneTrial, openMoneyTree } from './openGames'
