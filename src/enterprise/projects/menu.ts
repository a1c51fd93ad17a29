import { fixed } from '../../ui/menus/fixed_page'
import { projectPage } from './project'

/** All that a company does with projects. */
export const menu = fixed({
  title: '企业商城',
  blocks: [
    {
      entries: [
        {
          text: '发布项目',
          note: '出让部分股权，获得投资',
          icon: 'add-o',
          to: projectPage('enterprise_project_release'),
        },
        {
          text: '我的项目',
          note: '查看并确认投资意向',
          icon: 'records-o',
          to: projectPage('project_product_display'),
          extras: { project_type: 2 },
        },
        {
          text: '全部项目',
          note: '寻找想要投资的企业',
          icon: 'apps-o',
          to: projectPage('project_product_display'),
          extras: { project_type: 3 },
        },
        {
          text: '意向项目',
          note: '为已确认的意向转账',
          icon: 'like-o',
          to: projectPage('project_product_displayall'),
          extras: { project_type: 4 },
        },
      ],
    },
    { entries: [{ text: '设置支付密码', icon: 'lock', to: projectPage('set_pay_password') }] },
  ],
})
