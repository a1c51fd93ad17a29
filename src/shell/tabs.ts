/** The five tab pages, in the order of the bar. Other pages send events to them by these ids. */
export const tabs = [
  {
    path: 'html/common/home',
    id: 'html-common-home',
    name: '首页',
    icon: 'M4 11.2 12 4l8 7.2M6.2 9.6V20h11.6V9.6M10 20v-5.4h4V20',
  },
  {
    path: 'html/common/new_service',
    id: 'html-common-service',
    name: '服务',
    icon: 'M4.5 4.5h5.6v5.6H4.5zM13.9 4.5h5.6v5.6h-5.6zM4.5 13.9h5.6v5.6H4.5zM16.7 13.6l3.1 3.1-3.1 3.1-3.1-3.1z',
  },
  {
    path: 'html/common/lingguo',
    id: 'html-common-lingguo',
    name: '铃果',
    icon: 'M12 4.5c4.7 0 8.2 3 8.2 6.9s-3.5 6.9-8.2 6.9c-.9 0-1.7-.1-2.5-.3L5.4 20l.8-3.4c-1.5-1.3-2.4-3.1-2.4-5.2 0-3.9 3.5-6.9 8.2-6.9zM8.5 11.4h.1M12 11.4h.1M15.5 11.4h.1',
  },
  {
    path: 'html/common/new_experience',
    id: 'html-common-experience',
    name: '体验',
    icon: 'M12 3.8a8.2 8.2 0 1 0 0 16.4 8.2 8.2 0 0 0 0-16.4zM10.2 8.8v6.4l5-3.2z',
  },
  {
    path: 'html/common/new_my',
    id: 'html-common-my',
    name: '我的',
    icon: 'M12 4.2a3.9 3.9 0 1 1 0 7.8 3.9 3.9 0 0 1 0-7.8zM4.6 20c.5-3.9 3.5-5.8 7.4-5.8s6.9 1.9 7.4 5.8',
  },
]

/** The tab in front after the start. */
export const FIRST = 'html-common-experience'

export type Tab = (typeof tabs)[number]
