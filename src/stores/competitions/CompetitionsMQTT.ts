import { BaseMQTT } from '../base';

export class CompetitionsMQTT extends BaseMQTT {}
