// Runs before those scripts of `package.json` that can't even start without the packages.
import { installPackages } from './prepare.mjs'

installPackages()
