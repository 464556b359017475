import { BaseMQTT } from '../base';

export class GroupsMQTT extends BaseMQTT {}
