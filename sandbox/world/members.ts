/** The people in the sample data. Two of them can sign in; they are friends. */
import { avatar } from '../pictures/drawings'

export interface Member {
  password: string
  /** The six digits that payments ask for. */
  payPassword: string
  /** The WeChat account bound to this one. */
  openid?: string
  /** The record that the app keeps as `my_data`. */
  data: {
    id: number
    mobile: string
    nick_name: string
    avatar_img: string
    friends_tk: string
    true_name: string
    is_real_name: string
    id_card: string
    card_photo: string
    card_photo_back: string
    province: string
    city: string
    district: string
    address: string
    sex: number
    email: string
  }
}

export const members: Member[] = [
  {
    password: 'demo123',
    payPassword: '123456',
    openid: 'wechat-wangfang',
    data: {
      id: 1001,
      mobile: '13800000001',
      nick_name: '芳芳',
      avatar_img: avatar('芳'),
      friends_tk: 'F1001',
      true_name: '王芳',
      is_real_name: '1',
      id_card: '330106199003071226',
      card_photo: '',
      card_photo_back: '',
      province: '浙江省',
      city: '杭州市',
      district: '西湖区',
      address: '文三路 120 号',
      sex: 1,
      email: 'wangfang@example.com',
    },
  },
  {
    password: 'demo123',
    payPassword: '123456',
    data: {
      id: 1002,
      mobile: '13800000002',
      nick_name: '大强',
      avatar_img: avatar('强'),
      friends_tk: 'F1002',
      true_name: '李强',
      is_real_name: '1',
      id_card: '310104198811052317',
      card_photo: '',
      card_photo_back: '',
      province: '上海市',
      city: '上海市',
      district: '徐汇区',
      address: '漕溪北路 88 号',
      sex: 0,
      email: 'liqiang@example.com',
    },
  },
]

export const byMobile = (mobile: unknown) => members.find((member) => member.data.mobile === `${mobile}`)
