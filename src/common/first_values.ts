import { isRef } from 'vue'

/**
 * What the server has stands in the fields at first. When it is asked for again, it changes only those that the member
 * hasn't touched: `const fill = firstValues(form)`, then `fill({ name: '张三' })` whenever an answer comes. For a ref it is
 * `fill({ value: '张三' })`.
 */
export function firstValues<F extends object>(form: F) {
  const given: Partial<F> = { ...form }
  if (isRef(form)) Object.assign(given, { value: form.value }) // it is none of its own properties
  return (found: Partial<F>) => {
    for (const name of Object.keys(found) as (keyof F)[]) {
      if (JSON.stringify(form[name]) === JSON.stringify(given[name])) form[name] = found[name] as F[keyof F]
      given[name] = found[name]
    }
  }
}
