/** The pages of brokers and credit managers. */
import { family } from '../../ui/family'
import ContactChoice from './ContactChoice.vue'
import ContactPage from './ContactPage.vue'
import { brokers, type Centre, creditManagers } from './centres'
import RoleCentre from './RoleCentre.vue'

/**
 * Binds one centre to three shared components, so the two roles differ only in what is passed
 * here. The keys are looked up by name in pages.ts.
 */
const pagesOf = (centre: Centre) => ({
  centre: family(RoleCentre)({ centre }),
  contact: family(ContactPage)({ centre }),
  contactChoice: family(ContactChoice)({ centre }),
})

export const brokerPages = pagesOf(brokers)
export const creditPages = pagesOf(creditManagers)
