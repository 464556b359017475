import { BaseService } from '../base';

export class MeetsServices extends BaseService {}
