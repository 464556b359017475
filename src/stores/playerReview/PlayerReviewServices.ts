import { BaseService } from '../base';

export class PlayerReviewServices extends BaseService {}
