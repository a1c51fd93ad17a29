/** What every chat says, and how long it waits, when a connection has broken. */

/** A connection can be dead without having closed: one that owes an answer for so long, in ms, is given up. */
export const SILENCE = 20_000

export const LOST = '连接断开，请重试'
/** A text was on its way: it is in the field again, and who sends it again may send it twice. */
export const UNSURE = '连接断开，不确定消息是否已发出'
