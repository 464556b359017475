/*
 * Holds the look of the payment method types: their icons and colours, and either a text key to
 * translate or a brand name that stays the same in every language. The list is plain data, fixed
 * when the module loads. `labelOf` turns an entry into the text to show.
 */
import { PaymentMethod } from 'contract';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';

/** The display data of a payment method type. It has either a text key or a brand name. */
export interface SupportedPaymentMethod {
  method: PaymentMethod;
  i18nKey?: string;
  name?: string;
  icon: IconName;
  activeIcon: IconName;
  primaryColor: string;
  /** White when absent. */
  activeColor?: string;
}

/** In display order. */
export const SUPPORTED_PAYMENT_METHODS: readonly SupportedPaymentMethod[] = [
  {
    method: PaymentMethod.BankTransfer,
    i18nKey: 'payment:method.bank',
    icon: 'ico-bank',
    activeIcon: 'ico-bank',
    primaryColor: Colors.GREEN,
    activeColor: Colors.BLACK,
  },
  {
    method: PaymentMethod.Zelle,
    name: 'Zelle',
    icon: 'ico-zelle',
    activeIcon: 'ico-zelle-active',
    primaryColor: '#6D1ED4',
  },
  {
    method: PaymentMethod.Venmo,
    name: 'Venmo',
    icon: 'ico-venmo',
    activeIcon: 'ico-venmo-active',
    primaryColor: '#008CFF',
  },
  {
    method: PaymentMethod.Paypal,
    name: 'PayPal.Me',
    icon: 'ico-paypal',
    activeIcon: 'ico-paypal-active',
    primaryColor: '#002B8A',
  },
  {
    method: PaymentMethod.MoMo,
    name: 'MoMo',
    icon: 'ico-momo',
    activeIcon: 'ico-momo-active',
    primaryColor: '#B0006E',
  },
  {
    method: PaymentMethod.Other,
    i18nKey: 'payment:method.other',
    icon: 'ico-card',
    activeIcon: 'ico-card',
    primaryColor: Colors.GREEN,
    activeColor: Colors.BLACK,
  },
];

/**
 * The key wins if an entry has both. It is looked up at the call, not when the list is built, so
 * the list itself holds no translated text. Zelle has no key and comes back as "Zelle".
 */
export const labelOf = ({ i18nKey, name = '' }: SupportedPaymentMethod) => (i18nKey ? i18n.s(i18nKey) : name);
