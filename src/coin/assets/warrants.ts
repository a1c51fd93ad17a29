/** Digital warrants, and what their holders may expect. */
export interface Warrant {
  id: number | string
  get_time: string
  all_stock_number: number | string
  certificate_no?: string
  /** 1 for class I, 2 for class II. */
  stock_type: number | string
  remark?: string
  company_name: string
  /** What it is worth when it becomes a right to income, in shares of that. */
  pay_amount: number | string
}

const shared = {
  月股息: '存续期内，每月有协议约定的股息',
  年分红: '存续期内，每会计年度有协议约定的利润分红',
}
const transfer = '存续期满，可议（溢）价转让'

export const CLASSES = {
  1: {
    name: 'Ⅰ类',
    summary: 'Ⅰ类数字权证共有6大权益',
    rights: {
      ...shared,
      转换权: '存续期满，可选择转换成【栖梧商城】服务的优质企业的普通股',
      转让权: transfer,
      兑换权: '存续期满，可以兑换钻石币，在【财富商城】置换其他金融资产',
      赎回权: '存续期满，未行使转换权、转让权、兑换权，则自动行使赎回权',
    },
  },
  2: {
    name: 'Ⅱ类',
    summary: 'Ⅱ类数字权证则共有5大权益',
    rights: {
      ...shared,
      转换权: '存续期满，可转换成【沐辰之家】持有的优质企业的普通股',
      转让权: transfer,
      兑换权: '存续期满，可以兑换金币',
    },
  },
}

export const classOf = ({ stock_type }: Warrant) => (`${stock_type}` === '1' ? 1 : 2)
