type Account = 'cash' | 'exam fees' | 'transactions' | 'dividends' | 'recharges'

/** For `about`: to whatever card, by WeChat or by application, what leaves an account is the same money. */
export const withdrawalFrom = (account: Account) => `withdrawal from ${account}`
