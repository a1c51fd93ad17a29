/** Names as the list of regions has them. */
export interface Region {
  province: string
  city: string
  district: string
  /** Six digits, of the district. */
  code: string
}

/** "浙江省 杭州市 西湖区" */
export const regionText = (region?: Partial<Region>, between = ' ') =>
  region ? [region.province, region.city, region.district].filter(Boolean).join(between) : ''
