/**
 * Runs beside the pages and hands on what the microphone hears. Plain JavaScript: the browser loads this file as it is.
 */
registerProcessor(
  'microphone',
  class extends AudioWorkletProcessor {
    process([[samples]]) {
      if (samples) this.port.postMessage(samples)
      return true
    }
  },
)
