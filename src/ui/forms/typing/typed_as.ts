import type { FieldProps } from 'vant'
import { numberSoFar, plainAmount, plainCode, plainCount, plainNumber, plainPhone } from '../../../common/text/typed'
import { readsAs } from './numbers'

/**
 * What isn't plain text: the keyboard, what the phone may fill in, and how all of it is read, also when it is pasted:
 * `<Field v-model="form.mobile" v-bind="typedAs.phone" label="电话" />`, or `input('电话', '请输入电话', { type: 'phone' })`.
 * Numbers are typed as text: a field of numbers would drop the digits of a Chinese keyboard.
 */
export const typedAs = {
  phone: { type: 'tel', formatter: plainPhone },
  /** The member's own, which the phone knows. */
  ownPhone: { type: 'tel', autocomplete: 'tel-national', formatter: plainPhone },
  sms: { inputmode: 'numeric', autocomplete: 'one-time-code', formatter: plainCode },
  /** Six digits that stay hidden. No password that a phone suggests would do. */
  pin: { type: 'password', inputmode: 'numeric', autocomplete: 'off', formatter: plainCode },
  /** Outside of a `FormPage`, ask `numbersRead` before it goes out. */
  amount: { inputmode: 'decimal', autocomplete: 'off', formatter: numberSoFar, ...readsAs(plainAmount) },
  count: { inputmode: 'numeric', autocomplete: 'off', formatter: numberSoFar, ...readsAs(plainCount) },
  /** A bank card's. Its pages say what a number with hyphens lacks. */
  card: { inputmode: 'numeric', autocomplete: 'off', formatter: plainNumber },
  /** Of a document or a company, perhaps with letters. */
  id: { autocomplete: 'off', formatter: plainNumber },
} satisfies Record<string, Partial<FieldProps & ReturnType<typeof readsAs>>>
