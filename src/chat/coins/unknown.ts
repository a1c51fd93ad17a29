import { tellMoneyMoved } from '../../common/sums'
import { phone } from '../../platform/current'
import { RESULT_UNKNOWN } from '../../wallet/payment_words'

/**
 * The connection broke before the server answered a packet or a transfer: the coins may have gone. Nobody may miss that,
 * nor send them again unasked.
 */
export function tellUnknown() {
  void phone.dialogs.alert({ text: RESULT_UNKNOWN })
  tellMoneyMoved()
}
