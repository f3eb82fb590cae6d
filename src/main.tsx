import { startApp } from './app/start/startApp'
// What every start shows comes with the first file.
import './app/home/HomePage'
import './app/start/SplashPage'
import './measure/home/TrainingHomeTab'

startApp()
