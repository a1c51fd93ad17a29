/** The daily check-in. What it earned stands in the member's ledger of coins, and nowhere else. */
import { daysSince } from '../basics/times'
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { grantCoins, purseOf } from '../world/coins'
import type { Member } from '../world/members'

/**
 * Written with the coins and looked for in the ledger again. Changing it would make earlier
 * check-ins disappear from the list and the week.
 */
const NAME = '每日签到'
const checkInsOf = (member: Member) => purseOf(member).movements.filter(({ source_name }) => source_name === NAME)

/** 1 Monday to 7 Sunday. */
const weekday = (date = new Date()) => date.getDay() || 7
/**
 * On a Wednesday, weekday 3, this keeps what is 0, 1 or 2 days old: Wednesday, Tuesday and Monday.
 */
const thisWeek = (member: Member) => checkInsOf(member).filter(({ create_time }) => daysSince(create_time) < weekday())

export const calls: Calls = {
  'sappUrl/tavoapp/DaySign/index': ({ member }) => ({
    coin_num: purseOf(member).usable,
    data: thisWeek(member).map(({ create_time }) => ({ day: weekday(new Date(create_time.replace(' ', 'T'))) })),
  }),
  'sappUrl/tavoapp/DaySign/sign': ({ member }) => {
    const earlier = thisWeek(member)
    if (earlier.some(({ create_time }) => daysSince(create_time) === 0)) refuse('今天已经签到过了')
    // Counts this week's check-ins, not days in a row: after Monday and Tuesday, Friday is the
    // third and earns 3.
    const coins = earlier.length + 1
    // This movement is itself the record of the check-in, so nothing else has to be stored.
    grantCoins(purseOf(member), coins, NAME, { remark: `本周第${coins}次签到` })
    return { data: coins }
  },
  'sappUrl/tavoapp/DaySign/signList': ({ fields, member }) => ({
    data: pageOf(checkInsOf(member), fields.page).map(({ create_time, coin_num }) => ({ create_time, coin_num })),
  }),
}

export const changes: Changes = { 'sappUrl/tavoapp/DaySign/sign': '' }
