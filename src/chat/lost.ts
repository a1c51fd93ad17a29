/** What every chat says, and how long it waits, when a connection has broken. */

/** A connection can be dead without having closed. It is given up when an answer is missing for so many ms. */
export const SILENCE = 20_000

export const LOST = '连接断开，请重试'
/** For a text that may have arrived. It is back in its field; if the member sends it again, it may be there twice. */
export const UNSURE = '连接断开，不确定消息是否已发出'
/** For coins that the member was taking. Who tries once more gets them, or reads that they have come already. */
export const UNSURE_TAKEN = '连接断开，不确定是否已领取，请再领取一次'
