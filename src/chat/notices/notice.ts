/** What a notice of the platform says; forwarded, it is the content of a chat message. */
export interface NoticeContent {
  /** 1: an article; 3: a web address that opens as a page of its own; else one that opens within the notice's page. */
  type_id: number | string
  title: string
  /** HTML */
  content: string
  /** "2026-12-31 09:30:00" */
  push_time: string
  url: string
  /** Path of the picture in the list. */
  theme_photo: string
}

export interface Notice {
  id: number | string
  content: NoticeContent
}

/** What a chat gets when a notice is forwarded. */
export const forwarded = (content: NoticeContent) => ({ content_type: 21, content, gtk: 0, ftk: 0 })
