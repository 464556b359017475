import { BaseService } from '../base';

export class KudosServices extends BaseService {}
