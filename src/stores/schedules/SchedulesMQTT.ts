import { BaseMQTT } from '../base';

export class SchedulesMQTT extends BaseMQTT {}
