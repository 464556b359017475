import { BaseService } from '../base';

export class CommunityServices extends BaseService {}
