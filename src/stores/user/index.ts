export { PaymentMethodInfo } from './PaymentMethodInfo';
export { SUPPORTED_PAYMENT_METHODS } from './paymentMethods';
export { UserMQTT } from './UserMQTT';
export { UserRelation } from './UserRelation';
export { UserServices } from './UserServices';
export { UserState } from './UserState';
