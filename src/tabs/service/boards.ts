/** What the bodies of a company are, and what they may decide. */
import { fixed } from '../../ui/menus/fixed_page'
import mountain from '../pictures/mountain.webp'
import peaks from '../pictures/peaks.webp'

/**
 * Builds the page of one body: picture, introduction, then the powers, one to a line. The numbers
 * come from the places in the list, so the first power of the directors reads
 * "1、召集股东会会议，并向股东会报告工作；". A power put in between moves the numbers of those after it, and none may
 * bring a number of its own.
 */
const board = (title: string, picture: string, about: string, powers: string[]) =>
  fixed({
    title,
    printed: true,
    blocks: [
      { pictures: [picture] },
      { heading: '基本介绍', text: about },
      { heading: '职权', text: powers.map((power, place) => `${place + 1}、${power}`).join('\n') },
    ],
  })

/**
 * The line break in the introduction is part of the text, so its second line must stay without
 * indentation.
 */
export const directors = board(
  '董事会',
  peaks,
  `董事会由股东会选举的董事组成，对股东会负责，是企业日常经营的决策机构。
董事会设董事长一人，会议由董事长召集和主持。决议实行一人一票，并记入会议记录，由出席的董事签名。`,
  [
    '召集股东会会议，并向股东会报告工作；',
    '执行股东会的决议；',
    '决定企业的经营计划和投资方案；',
    '制订企业的年度财务预算方案和决算方案；',
    '制订企业的利润分配方案和弥补亏损方案；',
    '制订企业增加或者减少注册资本的方案；',
    '制订企业合并、分立、解散或者变更形式的方案；',
    '决定企业内部管理机构的设置；',
    '决定聘任或者解聘总经理及其报酬事项；',
    '制定企业的基本管理制度；',
    '企业章程规定的其他职权。',
  ],
)

export const supervisors = board(
  '监事会',
  mountain,
  '监事会由股东代表和职工代表组成，独立于董事会和管理层，监督企业的财务，以及董事和高级管理人员履行职务的情况。董事和高级管理人员不得兼任监事。',
  [
    '检查企业的财务；',
    '监督董事、高级管理人员履行职务的行为；',
    '对违反法律、章程或者股东会决议的人员提出罢免建议；',
    '要求董事、高级管理人员纠正损害企业利益的行为；',
    '提议召开临时股东会会议；',
    '在董事会不履行召集职责时，召集和主持股东会会议；',
    '向股东会会议提出提案；',
    '依法对董事、高级管理人员提起诉讼；',
    '企业章程规定的其他职权。',
  ],
)
