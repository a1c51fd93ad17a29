import { news } from '../../common/shared/news'

/** What the member has made of a video's heart, wherever that was: each list of videos shows it. */
export const likes = news<{ id: number | string; is_like: number; like_count: number }>('like')
