/** The path of a page of the wallet: `inWallet('bank_card')`. */
export const inWallet = (page: string) => `html/common/money/${page}`
