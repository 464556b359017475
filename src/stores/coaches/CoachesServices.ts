import { BaseService } from '../base';

export class CoachesServices extends BaseService {}
