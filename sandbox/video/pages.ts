/*
 * Builds one fixed page about a video campaign; its words and figures are constants.
 */
import { facts, page, type ServerPages, text } from '../server/page_template'

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageAddVideo/video_reward': page(
    '视频奖励活动',
    text('发布视频，赢取奖励', '活动期间发布原创视频，通过审核即可获得奖励。'),
    facts('本期活动', { 已参与: '328 人', 剩余: '12 天' }),
  ),
}
