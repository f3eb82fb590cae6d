import { startApp } from './app/start/startApp'
// What every start shows first comes with the first file.
import './app/home/HomePage'
import './app/start/SplashPage'

startApp()
