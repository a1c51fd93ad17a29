/** Enter or Escape may only end a word that is being composed, as with pinyin; then Safari tells only by the code. */
export const choosesWord = (key: KeyboardEvent) => key.isComposing || key.keyCode === 229
