/*
 * Sets up one profile editor in two variants, which give the component their ways to load, choose,
 * download and save. The newer one sends documents under numbers, picks the transport by size and
 * stays open after saving. The older one sends them under their field names to another base and
 * closes once it has a reply. Both tell the page that shows the profile to load again.
 */
import { askCompany, changeCompany } from '../../common/company'
import { oneOrMore } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { getStorage } from '../../common/shared/storage'
import { family } from '../../ui/family'
import { downloadAndOpen } from '../../ui/media/download'
import { pickFile } from '../../ui/media/files'
import { choosePictures, FOR_COMPANY, keepPicture } from '../../ui/media/pictures'
import ProfileEditor from './ProfileEditor.vue'
import type { ChosenFile, CompanyProfile, DocumentField } from './profile'

const editor = family(ProfileEditor)

/** What the server calls the documents. */
const SLOTS: Partial<Record<DocumentField, string>> = {
  oper_id_card_front: '0',
  oper_id_card_back: '1',
  id_card_front: '2',
  id_card_back: '3',
  licence_img: '4',
}

/** Many servers refuse longer addresses, in signs. */
const LONGEST_ADDRESS = 8000

export const editProfile = editor((page) => {
  const { fire, showAlert, toast } = page

  /** Texts alone travel in the address, if they have room there. */
  function send(fields: Record<string, unknown>, files: [string, ChosenFile][]) {
    const action = 'BaseMyCompany/update'
    const all = { ...fields, uuid: getStorage('uuid') }
    // Counted after encoding: a Chinese character commonly takes nine signs there, so 1800 of them
    // make 16200, twice the limit. The field names and `uuid` are not counted.
    const isLong = encodeURIComponent(Object.values(fields).join('')).length > LONGEST_ADDRESS
    // A file or a long text leaves the method to `changeCompany`, and `files` may then be empty.
    const way = files.length || isLong ? { files } : ({ method: 'GET', timeout: 10_000 } as const)
    return changeCompany(page, action, all, {
      ...way,
      token: 'address',
      bare: true,
      waiting: '正在提交',
      // `ownInfo` loads again on this event when it is the page that opened the editor.
      changed: () => fire('opener', 'reload'),
      tell: showAlert,
      done: toast,
      seenIn: '企业信息',
    })
  }

  return {
    load: () => askCompany(page, 'BaseMyCompany/index'),
    refused: showAlert,
    industries: 'html/vbqw/enterprise_info/selectIndustry',
    async choose() {
      const [file] = await choosePictures(page, false)
      // If nothing was chosen, `file` is undefined and there is nothing to keep.
      return file && keepPicture(page, file, FOR_COMPANY)
    },
    download: (path, name) => downloadAndOpen(page, `${settings.sappUrl}/vbqwapp/${path}`, name),
    async save(fields, documents) {
      // The field becomes the server's number, so `id_card_back` goes as `3`.
      const files = documents.map(([field, file]): [string, ChosenFile] => [SLOTS[field] ?? '', file])
      await send(fields, files)
    },
  }
})

export const editProfileOlder = editor((page) => {
  const { closePage, fire, toast } = page
  return {
    older: true,
    load: () => askCompany(page, 'BaseMyCompany/index', {}, { base: 'website_url' }),
    // `data` may be a list here; its first profile is the one to edit.
    read: ({ data }) => oneOrMore<CompanyProfile>(data)[0],
    refused: toast,
    industries: 'html/vbqw/legalPerson/selectIndustry',
    choose: () => pickFile(),
    download: (path, name) => downloadAndOpen(page, `${settings.img_urls}/${path}`, name, { anew: true }),
    async save(fields, documents) {
      const reply = await changeCompany(page, 'BaseMyCompany/update', fields, {
        base: 'website_url',
        token: 'address',
        waiting: '正在保存',
        seenIn: '企业信息',
        files: [...documents],
        // This goes to a fixed screen id, whoever opened the editor; `companyInfo` reloads on it.
        changed: () => fire('companyInfo.html', 'renderTpl'),
      })
      // Without a reply the page stays open, so the member can try again with what was typed.
      if (reply) closePage()
    },
  }
})
