/** A film with its lecturer. */
export interface Course {
  id: number | string
  title: string
  /** Markup of its player. */
  content_url: string
  price: string
  /** The average of all ratings, 0 to 5. */
  all_score: number | string
  click_num: number | string
  video_introduce: string
  avatar_img: string
  true_name: string
  lector_introduce: string
}
