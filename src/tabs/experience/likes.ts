import { news } from '../../common/shared/news'

/**
 * What the member has made of a video's heart, wherever that was: each list of videos shows it. `is_like` is null while
 * nobody knows: whoever plays the video next asks the server.
 */
export const likes = news<{ id: number | string; is_like: number | null; like_count?: number }>('like')
