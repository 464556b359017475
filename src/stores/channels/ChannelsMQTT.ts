import { BaseMQTT } from '../base';

export class ChannelsMQTT extends BaseMQTT {}
