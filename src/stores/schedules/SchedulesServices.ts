import { BaseService } from '../base';

export class SchedulesServices extends BaseService {}
