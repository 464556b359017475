export { isUploadingReceipt, MeetPaymentModel, paymentModelOf } from './MeetPaymentModel';
export { PaymentMethodCards } from './PaymentMethodCards';
export { copyPaymentDetail } from './copyPaymentDetail';
export { DeleteReceiptButton } from './DeleteReceiptButton';
export { ReceiptPhoto } from './ReceiptPhoto';
export { covers, isSettled, owedByUser, owesNothing } from './isSettled';
