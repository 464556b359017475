export { PaymentMethodData, PaymentMethodInfo } from './PaymentMethodInfo';
export { SUPPORTED_PAYMENT_METHODS, type SupportedPaymentMethod } from './paymentMethods';
export { UserBadges } from './UserBadges';
export { UserMQTT } from './UserMQTT';
export { UserRelation } from './UserRelation';
export { UserServices } from './UserServices';
export { UserState } from './UserState';
