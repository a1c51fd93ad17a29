/** The axis of a week. */
export const WEEKDAYS = [...'一二三四五六日'].map((day) => `周${day}`)
/** Which day of the week is today, from 1 for Monday on. */
export const weekday = () => new Date().getDay() || 7
