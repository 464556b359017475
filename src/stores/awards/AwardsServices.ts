import { BaseService } from '../base';

export class AwardsServices extends BaseService {}
