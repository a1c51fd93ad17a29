/** The posts of a department while they are edited, and who has them. */
import { ref } from 'vue'
import { usePage } from '../../common/page'
import { entriesOf } from '../../common/server/reply'

type Id = number | string

export interface Holder {
  id: Id
  staff_name: string
  head_portrait?: string | null
}
export interface Post {
  /** Ties it to the people who are picked for it on another page. */
  order: number
  name: string
  staff: Holder[]
}

export const FOLDER = 'html/vbqw/legalPerson/executive'

/** `did` is the department's id; a new one has none. */
export function usePosts(did?: Id) {
  const { on, openPage } = usePage()
  const posts = ref<Post[]>([])
  /** Who can't be picked any more. */
  const placed = ref<Id[]>([])
  let next = 0

  const place = (id: Id) => {
    if (id && !placed.value.includes(id)) placed.value.push(id)
  }
  /** Opens a page on which somebody or something is chosen. */
  const pick = (name: string, extras: object = {}) =>
    openPage(
      `${FOLDER}/${name}`,
      { ...extras, exist: placed.value, did },
      { id: did === undefined ? undefined : `${name}.html` },
    )

  on('addStaff', ({ order, datas }) => {
    const post = posts.value.find((it) => it.order === order)
    for (const { staff_id, staff_name } of entriesOf<{ staff_id: Id; staff_name: string }>(datas)) {
      post?.staff.push({ id: staff_id, staff_name })
      place(staff_id)
    }
  })

  return {
    posts,
    place,
    pick,
    pickFor: ({ order }: Post) => pick('addStaff', { order }),
    add: (name = '', staff: Holder[] = []) => {
      posts.value.push({ order: next++, name, staff })
      for (const { id } of staff) place(id)
    },
    /** The people of a post that is given up can't be picked before the next start. */
    remove: (gone: Post) => {
      posts.value = posts.value.filter((post) => post !== gone)
    },
    takeOut(post: Post, holder: Holder) {
      post.staff = post.staff.filter((other) => other !== holder)
      placed.value = placed.value.filter((id) => id !== holder.id)
    },
    clear() {
      posts.value = []
      placed.value = []
      next = 0
    },
    /** As the server takes them, which calls their names differently for a new department and a known one. */
    asSent: (nameField: 'name' | 'pname') =>
      posts.value.map(({ name, staff }) => ({ [nameField]: name, staff: staff.map(({ id }) => id) })),
  }
}
