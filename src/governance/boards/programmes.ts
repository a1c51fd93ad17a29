/** How the organs meet, in the words of company law. */
import { fixed } from '../../ui/menus/fixed_page'

/**
 * Regular and special meetings share the first block, each text on the line below its label. All
 * four arguments are plain strings, so the compiler doesn't notice when two of them are swapped.
 */
const programme = (regular: string, special: string, chaired: string, votes: string) =>
  fixed({
    title: '会议程序',
    blocks: [
      { heading: '开会时间', text: `定期\n${regular}\n临时\n${special}` },
      { heading: '召集和主持', text: chaired },
      { heading: '表决规则', text: votes },
    ],
  })

export const directorsProgramme = programme(
  '董事会每年度至少召开两次会议，每次会议应当于会议召开十日前通知全体董事和监事（股份有限公司）。',
  '代表十分之一以上表决权的股东、三分之一以上董事或者监事会，可以提议召开董事会临时会议。董事长应当自接到提议后十日内，召集和主持董事会会议。召开临时会议，可以另定通知方式和通知时限（股份有限公司）。',
  '董事会会议由董事长召集和主持；董事长不能履行职务或者不履行职务的，由副董事长召集和主持；副董事长不能履行职务或者不履行职务的，由半数以上董事共同推举一名董事召集和主持。',
  '一人一票（章程优先）',
)

/**
 * Votes follow the capital contributed here, while the other two organs count one per head; hence
 * the rule is an argument and not part of the shared blocks.
 */
export const shareholdersProgramme = programme(
  '按照公司章程的规定按时召开，于会议召开十五日前通知全体股东（章程优先）。',
  '代表十分之一以上表决权的股东、三分之一以上的董事或者监事会，可以提议召开临时会议。',
  '股东会会议由董事会召集，董事长主持；董事长不能履行职务或者不履行职务的，由副董事长主持；副董事长不能履行职务或者不履行职务的，由半数以上董事共同推举一名董事主持。',
  '按照出资比例行使表决权（章程优先）',
)

export const supervisorsProgramme = programme(
  '监事会每年度至少召开一次会议。',
  '监事可以提议召开监事会临时会议。',
  '监事会会议由监事会主席召集和主持；监事会主席不能履行职务或者不履行职务的，由半数以上监事共同推举一名监事召集和主持。',
  '一人一票（章程优先）',
)
