import { BaseService } from '../base';

export class StatisticsServices extends BaseService {}
