/** Short videos and the people who make them, as the server's lists have them. Counters may come as text. */
import { whole } from '../common/text/amounts'

export interface Video {
  id: number | string
  video_url: string
  video_img: string
  video_name: string
  type_name?: string
  /** The author's chat key; empty where nobody is named. */
  ftk?: string
  nick_name?: string
  avatar_img?: string
  coin_num?: number | string
  /** 1 when the member likes it, null while nobody knows. */
  is_like?: number | string | null
  like_count?: number | string
  leave_msg_count?: number | string
  play_count?: number | string
  /** 0 waits for the organisation, 1 has passed, 2 has not. */
  is_verify?: number | string
  is_election?: number | string
}

export interface Creator {
  ftk: string
  nick_name: string
  avatar_img?: string
  user_intro?: string
}

/** Counters rise and fall as numbers. */
export const raised = (count: number | string | undefined, by: number) => whole(count) + by
