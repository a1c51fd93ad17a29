/** Comments that fly over a picture: `const flying = useFlying(useTemplateRef('sky'))`. */
import type Danmaku from 'danmaku'
import { onBeforeUnmount, onMounted, type Ref, ref, watch } from 'vue'

/** In px a second. */
const SPEED = 96

export function useFlying(sky: Readonly<Ref<HTMLElement | null>>) {
  const isOn = ref(!matchMedia('(prefers-reduced-motion: reduce)').matches)
  let flying: Danmaku | undefined

  onMounted(async () => {
    const { default: Flying } = await import('danmaku')
    if (sky.value) flying = new Flying({ container: sky.value, engine: 'dom', speed: SPEED })
  })
  onBeforeUnmount(() => {
    flying?.destroy()
    flying = undefined
  })
  watch(isOn, (on) => (on ? flying?.show() : flying?.hide()))

  return {
    /** The member can put an end to it. */
    isOn,
    fly(text: string, color: string) {
      if (isOn.value) flying?.emit({ text, style: { color } })
    },
  }
}
