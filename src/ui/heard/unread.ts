/** What a badge says to those who hear it: a number alone tells them nothing. */
export const unreadText = (badge?: string | number) =>
  Number(badge) > 0 ? `${badge} 条未读` : badge ? `${badge}` : undefined
