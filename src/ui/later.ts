import { type Component, defineAsyncComponent } from 'vue'
import { nextPicture } from '../platform/browser/in_turn'

/** A part of a screen that comes once the rest has been painted: `const Robot = later(() => import('./Robot.vue'))`. */
export const later = <C extends Component>(load: () => Promise<{ default: C }>) =>
  defineAsyncComponent(async () => {
    await nextPicture()
    return (await load()).default
  })
