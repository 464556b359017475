import { BaseService } from '../base';

export class SearchServices extends BaseService {}
