/** The robot assistants that float over the tab pages. The numbers tell the server which page asks. */
import { settings } from '../../common/shared/settings'

export const robots = {
  hehe: { name: '禾禾', question: 2, suggestion: 5 },
  duoduo: { name: '朵朵', question: 3, suggestion: 6 },
  lingguo: { name: '铃果', question: 1, suggestion: 4 },
}

export type RobotName = keyof typeof robots

export const portraitOf = (robot: RobotName) => `${settings.robot_img_url}${robot}.png`
