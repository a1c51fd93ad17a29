/** Somebody who can serve a member, as the server lists them. */
export interface Planner {
  id: number | string
  true_name: string
  mobile: string
  avatar_img?: string
  province?: string
}
