/** News of other sites: by category, and as web pages that the app reads. */
import { escapeHtml, photo } from '../pictures/drawings'
import { type Calls, pageOf } from '../server/calls'
import { htmlPage } from '../server/page_template'
import type { Subsystem } from '../server/subsystem'
import { textsOf } from '../world/article_texts'

/**
 * Ids count from 1 in the order of the rows, and the second line of each story refers to them. A
 * new category therefore belongs at the end, or the stories change theirs.
 */
const CATEGORIES = [
  ['top', '头条'],
  ['caijing', '财经'],
  ['keji', '科技'],
  ['shehui', '社会'],
  ['wenhua', '文化'],
  ['jiankang', '健康'],
  ['lvxing', '旅行'],
].map(([name_english, name_chinese], i) => ({ id: i + 1, name_english, name_chinese }))

/** Each with its site, its category, and the numbers of one to three photographs. */
const STORIES = textsOf(`
年末家庭资产体检：先理清这三本账
澄穗研究院 1 8
每到年底，很多家庭会问同一个问题：钱去哪儿了？研究员的建议是先不急着买产品，而是把收入、支出和欠款各写一页。
第一本账看结余，第二本账看习惯，第三本账看风险。三页写完，来年该做什么往往已经清楚。

城市里的手工市集：年轻人为什么重新爱上“慢生意”
槿泽生活 1 0 3 4
周末的老厂房里，八十多个摊位从上午摆到日落。卖刷子的姑娘说，她一天最多做十二把，卖完就收摊。
组织者统计，超过一半的摊主有正式工作，市集是他们的第二份收入，也是第一份爱好。

雪季提前到来，山区民宿预订增长三成
云栖晚报 7 6 5
今年的第一场雪比往年早了九天。山脚下的民宿老板把暖炉搬进了客厅，周末的房间已经订到了下个月。
当地提醒自驾的游客带上防滑链，傍晚以后不要走老路上山。

一条溪流的十年：从排水沟到城市公园
西湖财经 4 7
十年前，这里只有水泥和气味。后来居民们投票留下了河道的弯，放弃了两排停车位。
如今溪边种着本地的草，白鹭在石头上站着，谁也不怕。

小额定投满五年，他们的账户怎么样了
西湖财经 2 1
五年前，一百位读者开始每月定投三百元。今天仍在坚持的有六十一位，他们的共同点是很少打开账户。
中途退出的读者里，七成是在下跌的那个月离开的。

一颗无花果的成本：从果园到餐桌
澄穗研究院 2 4 0
果农卖出一颗无花果，能拿到售价的三成。其余的钱付给了冷链、包装和一路上的损耗。
合作社今年试着把采摘时间推迟了两个小时，损耗就少了一成。

会看云的相机：山区天气预报准了两成
云栖晚报 3 5 8 7
研究人员在二十座山头装上了朝天的相机，让程序每分钟数一次云。
最先受益的是晒茶的人：他们终于敢在早上七点就把竹匾搬出来了。

老唱片店里的新手艺：用手机修复鼓声
槿泽生活 3 3
店主把一面裂了的非洲鼓放在桌上，敲三下，手机就能听出裂缝在哪里。
他说，工具是新的，耳朵还是要自己练。

小区里的狗，现在有了自己的“值班表”
云栖晚报 4 2
早上七点归老人和老狗，傍晚归孩子，夜里十点以后归跑步的人。贴出值班表的三个月里，投诉少了九成。

一把刷子的一百年：记扎刷世家
槿泽生活 5 0 3
猪鬃要煮，竹柄要晾，麻线要自己搓。第四代传人把工序写在墙上，谁来学都可以抄走。

摄影展《风里的事》：把看不见的拍下来
西湖财经 5 1 6 4
展厅里没有一张照片拍的是风，可是每一张里都有它。展览持续到月底，周三免费。

每天走六千步就够了吗？医生这样说
澄穗研究院 6 7 5
数字没有那么重要。比起一次走一万步，每坐一小时起来走五分钟，对血糖更友好。
医生的建议是：能走路去买菜，就不要让菜来找你。

早起十五分钟，给眼睛晒晒太阳
云栖晚报 6 8
清晨的光能帮助身体校准时钟。不用直视太阳，在窗边喝完一杯水就好。

雪线之上：一个人的三天两夜
槿泽生活 7 6
第一天下雨，第二天起雾，第三天早上云忽然开了。他说，为了那十分钟，前面的都值得。`).map(
  ([title, facts, ...paragraphs]) => {
    // The line `云栖晚报 7 6 5` gives the site, category `7` and the photographs 6 and 5. A site's
    // name must not contain a space, or its second half would be taken for the category.
    const [site, category, ...pictures] = facts.split(' ')
    return { title, site, category, pictures: pictures.map((picture) => photo(picture)), paragraphs }
  },
)

/** Those of the category come first. */
function listed(type_id: unknown, page: unknown, origin: string) {
  // The category is still text here, so `type_id` is made text as well: 4 and `4` both match. A
  // missing one fits no story, which leaves the list in its own order.
  const isOwn = ({ category }: (typeof STORIES)[number]) => category === `${type_id}`
  // Both halves keep the order of `STORIES`. For category 4, the fourth and ninth stories come
  // first, then the first, second, third and fifth, so that a small category still fills its page.
  // The entries stay the same objects, which `indexOf` needs to find the number for the address.
  const sorted = [...STORIES.filter(isOwn), ...STORIES.filter((story) => !isOwn(story))]
  return pageOf(sorted, page, 6).map((it) => {
    // A story may have one photograph only, so the second and third fall back to empty text. The
    // first has no fallback: each story must name at least one.
    const [first, second = '', third = ''] = it.pictures.map((path) => `${origin}/files/${path}`)
    return {
      title: it.title,
      url: `${origin}/files/web/${STORIES.indexOf(it) + 1}`,
      author_name: it.site,
      thumbnail_pic_s: first,
      thumbnail_pic_s02: second,
      thumbnail_pic_s03: third,
    }
  })
}

export const calls: Calls = {
  'common_url/tavoapp/PublicNewsInfo/navigation': () => ({ data: CATEGORIES }),
  'common_url/tavoapp/PublicNewsInfo/index': ({ fields, origin }) => ({ data: listed(fields.type_id, 1, origin) }),
  'sappUrl/tavoapp/PublicNewsInfo/newsIndex': ({ fields, origin }) => {
    const data = listed(fields.type_id, fields.page, origin)
    // A page past the last story is answered with an error code and a message, not with an empty
    // list.
    return data.length ? { data } : { err_code: 1, msg: '没有更多新闻' }
  },
}

export const routes: Subsystem['routes'] = {
  'img_url/web/'(_request, response, below) {
    // Addresses count from 1, so `3` opens the entry at index 2. Zero, a number that is too high
    // or something that is no number finds nothing and shows the first story.
    const { title, site, paragraphs, pictures } = STORIES[Number(below) - 1] ?? STORIES[0]
    const [first, ...others] = paragraphs.map((paragraph) => `<p>${escapeHtml(paragraph)}</p>`)
    // The page's address ends in `/files/web/` and a number, so `../` leads back to `/files/`,
    // where the pictures lie.
    const [photograph, ...more] = pictures.map((path) => `<p><img src="../${path}"></p>`)
    // The first photograph follows the first paragraph, and any others come after the text. With
    // two paragraphs and the photographs 6 and 5 this gives text, 6, text, 5.
    const body = [first, photograph, ...others, ...more].join('')
    response
      .setHeader('content-type', 'text/html; charset=utf-8')
      .setHeader('content-security-policy', "default-src 'none'; img-src *; style-src 'unsafe-inline'; sandbox")
      .end(htmlPage(title, `<main><section id="J_article"><h1>${title}</h1><p>${site}</p>${body}</section></main>`))
  },
}
