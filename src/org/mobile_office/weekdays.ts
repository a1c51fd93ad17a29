/** The axis of a week. */
export const WEEKDAYS = [...'一二三四五六日'].map((day) => `周${day}`)
