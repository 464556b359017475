import { BaseService } from '../base';

export class CredLeaderboardsServices extends BaseService {}
