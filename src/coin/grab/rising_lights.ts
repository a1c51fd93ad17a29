/** Lights that rise over the bag, one every tenth of a second. The browser moves them by itself, so that a busy phone doesn't stutter. */
const [COUNT, EVERY] = [32, 100]

const somewhere = () => `${1 + Math.floor(Math.random() * 100)}%`

export const lights = () =>
  Array.from({ length: COUNT }, (_, n) => ({
    left: somewhere(),
    animationDelay: `${n * EVERY}ms`,
    animationDuration: `${COUNT * EVERY}ms`,
  }))

/** Each comes up somewhere else. */
export const riseAgain = ({ currentTarget }: Event) => {
  ;(currentTarget as HTMLElement).style.left = somewhere()
}
