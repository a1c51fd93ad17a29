/**
 * Portraits of members, each different, all calm: business dress, a friendly face, a ground in the tones of the app.
 */
import { createAvatar } from '@dicebear/core'
import * as notionists from '@dicebear/notionists'

/**
 * Pads to two digits, so 2 becomes "variant02" and 10 "variant10". The result is typed as hair,
 * which is why the other features cast it again.
 */
const variants = (...numbers: number[]) =>
  numbers.map((number) => `variant${`${number}`.padStart(2, '0')}`) as NonNullable<notionists.Options['hair']>

/**
 * The two lists share no number, so a woman and a man never get the same hair.
 */
const HAIR = {
  woman: variants(2, 4, 8, 10, 23, 28, 29, 30, 36, 37, 39, 41, 43, 46, 47, 48, 57, 58),
  man: variants(1, 5, 6, 7, 12, 13, 15, 16, 18, 19, 21, 24, 25, 26, 27, 31, 32, 34, 35, 38, 44, 49, 54, 55, 56, 60),
}

/**
 * The seed decides every choice, so a member keeps one face; changing a list or a probability can
 * change existing faces. Probabilities are percentages.
 */
export const portrait = (sex: 'woman' | 'man', seed: string) =>
  createAvatar(notionists, {
    seed,
    size: 240,
    hair: HAIR[sex],
    beardProbability: sex === 'man' ? 15 : 0,
    lips: variants(3, 14, 17, 21, 22, 23) as notionists.Options['lips'],
    brows: variants(1, 4, 5, 9, 11, 12) as notionists.Options['brows'],
    eyes: variants(3, 4, 5) as notionists.Options['eyes'],
    glasses: variants(3, 8, 11) as notionists.Options['glasses'],
    glassesProbability: 25,
    gestureProbability: 0,
    bodyIconProbability: 0,
    backgroundColor: ['d9ece8', 'dde7f2', 'f4e5d0', 'e8e1f3', 'f8dfdc'],
  }).toString()
