export { PaymentsServices } from './PaymentsServices';
