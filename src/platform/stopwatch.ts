/** Gives how many ms have passed since. One clock may rest while the phone sleeps, the other be set back. */
export function stopwatch() {
  const read = () => [performance.now(), Date.now()]
  const began = read()
  return () => Math.max(...read().map((time, clock) => time - began[clock]))
}
