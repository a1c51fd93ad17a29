/** A live room, as the lists have it. */
export interface Room {
  id: number | string
  video_name: string
  nick_name: string
  avatar_img?: string
  /** After `new_lanqi`; empty when there is none. */
  video_img?: string
  /** 1 when it is on air. */
  is_start: number | string
  live_count?: number | string
  start_time?: string
  video_pull_url: string
}
