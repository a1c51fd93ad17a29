/** Names that are typed on a page of their own. */
import { Field } from 'vant'
import { field, form, input } from '../../ui/forms/form'

export const textEditor = form(
  ({ extras }) => ({
    value: field(
      Field,
      { placeholder: '请输入修改后的文字', autofocus: true },
      extras<{ value?: string }>().value ?? '',
    ),
  }),
  ({ closePage, fire, toast }) => ({
    title: '编辑',
    button: '保存',
    inHeader: true,
    // Blank text is refused, but what passes is sent as typed, with its outer spaces. The answer
    // goes to the department page by its id, not to whoever opened the editor.
    submit({ value }) {
      if (!value.trim()) return toast('不能保存空值')
      fire('html-vbqw-legalPerson-executive-departmentShow', 'updateData', { value })
      closePage()
    },
  }),
)

export const newPost = form({ postsName: input('岗位名称', '填写岗位名称') }, ({ closePage, fire, toast }) => ({
  title: '添加岗位',
  button: '确定',
  inHeader: true,
  submit({ postsName }) {
    // Counted without outer spaces: " 会 " has one character and is refused, 会计 has two and passes.
    if (postsName.trim().length < 2) return toast('岗位名称不能少于2个字符')
    fire('opener', 'addPosts', { data: { postsName } })
    closePage()
  },
}))
