import { BaseService } from '../base';

export class DUPRServices extends BaseService {}
