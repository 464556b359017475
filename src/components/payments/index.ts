export { feePerPlayer, MeetPaymentModel } from './MeetPaymentModel';
