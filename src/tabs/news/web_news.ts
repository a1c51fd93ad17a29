export interface Category {
  id: number | string
  name_chinese: string
  /** Sent with the first page. */
  name_english: string
}

export interface News {
  title: string
  url: string
  author_name: string
  thumbnail_pic_s?: string
  thumbnail_pic_s02?: string
  thumbnail_pic_s03?: string
}

/** One to three: the last two count only together, or as the second alone. */
export function picturesOf({ thumbnail_pic_s: first, thumbnail_pic_s02: second, thumbnail_pic_s03: third }: News) {
  const all = third ? [first, second, third] : [first, second]
  return all.filter((picture): picture is string => !!picture)
}
