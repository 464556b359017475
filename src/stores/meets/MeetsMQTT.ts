import { BaseMQTT } from '../base';

export class MeetsMQTT extends BaseMQTT {}
