/** Forms that are written down: fields, one button, and what it does. Anything more is a component on `FormPage`. */
import { Field } from 'vant'
import { type Component, h, reactive } from 'vue'
import { type Page, usePage } from '../../common/page'
import type { DatePicker } from '../../platform/host'
import Card from '../look/Card.vue'
import type { PickedPicture, PictureOptions } from '../media/pictures'
import AreaField from './AreaField.vue'
import ChoiceField from './ChoiceField.vue'
import ChoicesField from './ChoicesField.vue'
import DateField from './DateField.vue'
import FormPage from './FormPage.vue'
import PicturesField from './PicturesField.vue'
import ReadField from './ReadField.vue'
import RegionField from './RegionField.vue'
import type { Region } from './region'
import { typedAs } from './typing/typed_as'

export interface FormField<V> {
  control: Component
  props: object
  start: V
}

/** A field of any control that takes `v-model`. `start` is its value at first. */
export const field = <V>(control: Component, props: object, start: V): FormField<V> => ({ control, props, start })

interface InputOptions {
  /** Default: plain text. */
  type?: 'password' | keyof typeof typedAs
  autocomplete?: string
  /** Its text at first. */
  start?: string
}

/** A line of text. */
export const input = (label: string, placeholder: string, { start = '', type, ...props }: InputOptions = {}) =>
  field(Field, { label, placeholder, ...(type && type !== 'password' ? typedAs[type] : { type }), ...props }, start)

/** Several lines of text. */
export const area = (
  label: string,
  placeholder: string,
  { start = '', ...props }: { limit?: number; stops?: boolean; rows?: number; start?: string } = {},
) => field(AreaField, { label, placeholder, ...props }, start)

/** One of several. */
export const choice = <T extends string | number>(
  label: string,
  options: readonly (T | { text: string; value: T })[],
  { start, ...props }: { placeholder?: string; open?: boolean; start?: T } = {},
) => field<T | undefined>(ChoiceField, { label, options, ...props }, start)

/** Several of a few. */
export const choices = <T extends string | number>(
  label: string,
  options: readonly (T | { text: string; value: T })[],
  start: T[] = [],
) => field<T[]>(ChoicesField, { label, options }, start)

/** What the member can't change. */
export const readOnly = (label: string, text: string | number) => field<string | number>(ReadField, { label }, text)

/** A day, month or minute. */
export const date = (label: string, placeholder?: string, picker: DatePicker = {}) =>
  field<string>(DateField, { label, placeholder, picker }, '')

export const region = (label: string, placeholder?: string, start?: Region) =>
  field<Region | undefined>(RegionField, { label, placeholder }, start)

export const pictures = (
  label: string,
  options: PictureOptions & { placeholder?: string; max?: number; fresh?: boolean } = {},
) => field<PickedPicture[]>(PicturesField, { label, ...options }, [])

// biome-ignore lint/suspicious/noExplicitAny: each field has its own kind of value
type Fields = Record<string, FormField<any>>
type Values<F extends Fields> = { [K in keyof F]: F[K]['start'] }

interface Form<F extends Fields> {
  title: string
  /** Gets what stands in the fields. A change shows in them. */
  submit: (form: Values<F>) => unknown
  /** Default "提交". */
  button?: string
  /** Text of the button while it works. */
  busy?: string
  /** The button stands at the right of the title. */
  inHeader?: boolean
  /** Nobody takes it yet, as `submit` says: the button is grey. */
  later?: boolean
  /** A line under the fields. */
  note?: string | (() => string)
  /** Fields with which a card of its own begins, and its heading, if any: `{ licence: '企业证件' }`. */
  groups?: Partial<Record<keyof F, string>>
}

/**
 * The page of a form:
 * `export const mailbox = form({ email: input('', '请填写邮箱') }, ({ ask, toast }) => ({ title, submit }))`. The fields
 * stand apart, so that `submit` knows their types. They are a function of the page too where they need it.
 */
export const form = <F extends Fields>(fields: F | ((page: Page) => F), write: (page: Page) => Form<F>): Component => ({
  setup() {
    const page = usePage()
    const shown = typeof fields === 'function' ? fields(page) : fields
    const { note, submit, groups, ...rest } = write(page)
    const headings: Partial<Record<string, string>> = groups ?? {}
    const values = reactive(
      Object.fromEntries(Object.entries(shown).map(([name, { start }]) => [name, start])),
    ) as Values<F>

    const draw = ([name, { control, props }]: [keyof F, FormField<unknown>]) => {
      const change = (value: Values<F>[keyof F]) => {
        values[name] = value
      }
      return h(control, { ...props, key: name as string, modelValue: values[name], 'onUpdate:modelValue': change })
    }
    const cards: { title?: string; fields: [keyof F, FormField<unknown>][] }[] = []
    for (const [name, field] of Object.entries(shown)) {
      if (!cards.length || name in headings) cards.push({ title: headings[name], fields: [] })
      cards.at(-1)?.fields.push([name, field])
    }

    return () =>
      h(
        FormPage,
        { ...rest, submit: () => submit(values) },
        {
          default: () => cards.map(({ title, fields }) => h(Card, { rows: true, title }, () => fields.map(draw))),
          below: () => (typeof note === 'function' ? note() : note),
        },
      )
  },
})
