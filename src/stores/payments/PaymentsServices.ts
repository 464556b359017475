import { BaseService } from '../base';

export class PaymentsServices extends BaseService {}
