/** What the older pages tell of the two centres, part by part. */
import brushes from '../pictures/brushes.webp'
import dandelions from '../pictures/dandelions.webp'
import dogs from '../pictures/dogs.webp'
import drum from '../pictures/drum.webp'
import fig from '../pictures/fig.webp'
import mountain from '../pictures/mountain.webp'
import peaks from '../pictures/peaks.webp'
import stream from '../pictures/stream.webp'
import sunrise from '../pictures/sunrise.webp'

/**
 * One part of a centre, with its paragraphs and the pictures that belong to it.
 */
export interface Zone {
  name: string
  texts: string[]
  pictures: string[]
}

/**
 * Each line of the text becomes a paragraph, and whatever follows the text is a picture. "识别区："
 * has one line break, so it gets two paragraphs and one picture.
 */
const zone = (name: string, text: string, ...pictures: string[]): Zone => ({ name, texts: text.split('\n'), pictures })

/**
 * The zones stand in the order of the list. Their names carry the colon "：" themselves, unlike
 * those of `experienceWalk`, so a page that shows both kinds can't add one for all.
 */
export const serviceWalk = {
  intro:
    '企业智能服务中心由维邦栖梧企业平台建设，把注册、展示、治理和融资对接放在同一处。企业带着问题来，带着办好的结果走。',
  zones: [
    zone('主视图：', '临街的落地橱窗，白天看得见里面在忙什么，晚上是一盏亮着的灯。', mountain),
    zone('识别区：', '进门刷脸或扫码，系统认出企业和来访者，提前备好资料。\n第一次来也不用排队。', brushes),
    zone('大厅：', '挑高的大厅放着长桌和沙发，等候时可以坐下来聊。\n服务人员在这里迎接每一位企业代表。', peaks, stream),
    zone('展示区：', '会员企业的产品轮流陈列，扫一扫就能看到企业的主页。', fig, drum),
    zone('董事会体验区：', '一张圆桌，一块屏幕，完整走一遍会议通知、表决和决议。', sunrise),
    zone('监事会体验区：', '翻看示例账簿和会议记录，了解监督从哪里开始。', stream),
    zone('管理层体验区：', '用一天的经营数据做一次决定，看看它对现金流的影响。', dandelions),
    zone('查询区：', '自助终端可以查询注册进度、股权结构和历次决议。', dogs),
    zone('业务受理区：', '六个窗口受理全部业务，复杂事项由专人陪同办理。\n办理结果会同步到手机。', sunrise, brushes),
  ],
}

/**
 * Has the same shape as `serviceWalk` and an `outro` besides, about the second floor, which
 * belongs to no zone. Here each zone has one paragraph and one picture.
 */
export const experienceWalk = {
  intro: '智能服务体验中心位于会员单位一楼，面向所有关心家庭财务的人开放。',
  zones: [
    zone('迎宾区', '在门口领一张体验卡，它会记下您走过的每一站。', dandelions),
    zone('家庭财务诊断区', '回答十二个问题，得到一份看得懂的家庭财务体检表。', brushes),
    zone('消费与现金规划区', '把一个月的开支摆在桌面上，看看哪些可以留到明年。', fig),
    zone('投资规划区', '用沙盘走过一轮涨跌，体会时间和分散的作用。', peaks),
    zone('保险规划区', '先看风险，再看保障，最后才看产品。', mountain),
    zone('教育与养老规划区', '把孩子上学和自己退休放在同一条时间线上。', sunrise),
    zone('税务与传承区', '常见的家庭安排有哪些税费，这里有示例和清单。', stream),
    zone('休息区', '喝杯茶，和理财师聊聊刚才的结果。', drum),
  ],
  outro: '二楼为沐辰之家的会员提供一对一咨询、读书会和小型讲座，请提前预约。',
}
