/** WebKit, the browser of all iPhones, as Debian has it: with a driver, and a screen that nobody sees. */
import { findProgram, installPrograms } from './programs.js'

export const hasWebKit = () => !!findProgram('WebKitWebDriver') && !!findProgram('Xvfb')

export const installWebKit = () => installPrograms('WebKit', ['webkit2gtk-driver', 'xvfb'])
