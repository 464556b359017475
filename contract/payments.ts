/** The value is shown as the label of the payment method's button. */
export const PaymentMethod = {
  BankTransfer: 'Bank',
  Zelle: 'Zelle',
  Venmo: 'Venmo',
  Paypal: 'PayPal',
  MoMo: 'MoMo',
  Other: 'Other',
} as const;
export type PaymentMethod = (typeof PaymentMethod)[keyof typeof PaymentMethod];

export const PaymentMethodReferenceType = { User: 1 } as const;
export type PaymentMethodReferenceType =
  (typeof PaymentMethodReferenceType)[keyof typeof PaymentMethodReferenceType];

// The three transaction enums also map each value back to its name.

export const PaymentTransactionContextType = {
  Group: 1,
  Meet: 2,
  Competition: 3,
  1: 'Group',
  2: 'Meet',
  3: 'Competition',
} as const;
export type PaymentTransactionContextType = 1 | 2 | 3;

export const PaymentTransactionReferenceType = { MeetParticipant: 1, 1: 'MeetParticipant' } as const;
export type PaymentTransactionReferenceType = 1;

export const PaymentTransactionStatus = {
  Cancelled: -1,
  Pending: 0,
  Authorized: 1,
  Completed: 2,
  [-1]: 'Cancelled',
  0: 'Pending',
  1: 'Authorized',
  2: 'Completed',
} as const;
export type PaymentTransactionStatus = -1 | 0 | 1 | 2;
