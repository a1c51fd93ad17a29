/** For the phone that suggests a password: without it the suggestion would be too long. Such letters are always taken. */
export const PASSWORD_RULES = 'minlength: 6; maxlength: 12; required: lower; required: upper; required: digit;'

/** The same for the member. No proof can be made of a longer one. */
export const PASSWORD_LIMIT = '6 至 12 位字母、数字或符号'
