/** News, services and roadshows as the older pages of companies show them. */
import { between } from '../basics/draws'
import { type Calls, pageOf, refuse } from '../server/calls'
import { type Article, articleBy, published } from '../world/articles'
import { isIn, type Organ } from '../world/companies/offices'
import type { Person } from '../world/companies/people'
import { meetings, stateOf } from '../world/meetings'

/**
 * Each tag becomes a space rather than nothing, so that the words of two neighbouring paragraphs
 * do not run together.
 */
const plain = (html: string) => html.replace(/<[^>]*>/g, ' ').trim()

/** One call shows both, by nothing but their id, so that of a notice is another one here. */
const NOTICES = 1000

/**
 * Gives news and notices one shape. The text is cut to 60 characters after its tags are gone, so
 * no tag is cut in half.
 */
const row = ({ content, id, image, kind, title, update_time }: Article) => ({
  id: kind === 'notice' ? NOTICES + id : id,
  news_title: title,
  news_content: plain(content).slice(0, 60),
  thumb_picture: image,
  click_count: between(40, 900, id, 'clicks'),
  create_time: update_time,
})

/**
 * Undoes the shift that `row` makes: 1003 is notice 3, while 7 is news 7. This needs news ids of
 * 1000 at most and notice ids from 1 up.
 */
const shown = (id: number) => (id > NOTICES ? articleBy('notice', id - NOTICES) : articleBy('news', id))

/**
 * By category, then section. `BaseService/index` makes its ids from the order of both, so a new
 * entry anywhere but at the end changes the ids of those after it.
 */
const SERVICES: Record<string, Record<string, [title: string, url: string][]>> = {
  企业服务: {
    会员服务: [
      ['服务中心', 'html/vbqw/enterService/index'],
      ['路演管理', 'html/vbqw/enterService/road_show/index'],
    ],
    企业资料: [
      ['工商信息', 'html/vbqw/legalPerson/businessInfo'],
      ['企业介绍', 'html/vbqw/legalPerson/companyInfo'],
    ],
  },
  股权融资: {
    项目: [['企业商城', 'html/vbqw/shop/index']],
    优先股: [
      ['发行优先股', 'html/vbqw/enterService/enterMall/getFunds/index'],
      ['我的项目', 'html/vbqw/enterService/enterMall/getFunds/prolist'],
    ],
  },
  法人治理: {
    治理机构: [
      ['股东会', 'html/vbqw/legalPerson/enterprise_shareholder'],
      ['董事会', 'html/vbqw/legalPerson/enterprise_director'],
      ['债权人', 'html/vbqw/legalPerson/creditor/creditor/index'],
    ],
  },
}

/** By the number that the app asks for a role with. */
const ROLES: Record<string, (person: Person) => boolean> = {
  ...Object.fromEntries(
    (['shareholders', 'board', 'supervisors', 'executives', 'creditors'] satisfies Organ[]).map((organ, place) => [
      place + 1,
      (person: Person) => isIn(person, organ),
    ]),
  ),
  // The organs above take 1 to 5 in the order of their list, from shareholders to creditors. This
  // one is an office and not an organ, so it has its own check.
  6: ({ offices }) => offices.includes('legal representative'),
}

export const calls: Calls = {
  'EnterpriseNewsInfo/index': () => {
    const news = published('news')
    return {
      data: news.slice(0, 5).map(row),
      notice_data: published('notice').slice(0, 3).map(row),
      carousel_data: news.slice(0, 4).map(({ id, image }) => ({ id, carousel_url: image })),
    }
  },
  'EnterpriseNewsInfo/indexNews': ({ fields }) => ({ data: pageOf(published('news'), fields.curPage).map(row) }),
  'EnterpriseNewsInfo/notice': ({ fields }) => ({
    notice_data: pageOf(published('notice'), fields.curPage).map(row),
  }),
  'EnterpriseNewsInfo/show': ({ fields }) => {
    // The pattern is not global: only the first paragraph that holds nothing but a picture is
    // dropped, and later ones stay.
    const { content, image } = shown(Number(fields.id))
    // The app puts the picture before the text, which begins with the same one.
    return { data: { news_content: content.replace(/<p><img[^>]*><\/p>/, ''), thumb_picture: image } }
  },
  'BaseService/index': ({ fields: { id } }) => {
    const categories = Object.entries(SERVICES)
    if (!id) return { data: categories.map(([service_name], place) => ({ id: place + 1, service_name })) }
    // Ids count from 1. With three categories, 4 looks at place 3, finds nothing and is refused,
    // as is an id that is no number.
    const [, sections] = categories[Number(id) - 1] ?? refuse('没有该业务')
    // `detail_id` joins the places of section and item: the second item of the first section is 1
    // * 10 + 1 = 11. More than ten items in a section would run into the ids of the next.
    return {
      data: Object.entries(sections).map(([service_name, items], place) => ({
        service_name,
        service_detail: items.map(([title, url], i) => ({ detail_id: (place + 1) * 10 + i, title, url })),
      })),
    }
  },
  /** Those that are over. */
  'MeetingDetail/historyDetailList': () => ({
    data: meetings
      .filter((meeting) => meeting.kind === 'roadshow' && stateOf(meeting) === 'over')
      .map(({ end_time, id, title }) => ({ id, title, meet_end_date: end_time })),
  }),
  'BaseStaff/isSureJoin': ({ fields, person }) => {
    // A number without a check in `ROLES` gives undefined and is refused like a role that the
    // person does not have. Otherwise nothing is returned: not being refused is the answer.
    if (!ROLES[fields.oauth_type]?.(person)) refuse('您没有该权限')
  },
}
