import { news } from '../common/shared/news'

/** The member has signed up for a meeting or signed in there, or may have: it can have used a ticket up. */
export const attended = news('attended')
