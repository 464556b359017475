import { BaseMQTT } from '../base';

export class NotificationsMQTT extends BaseMQTT {}
