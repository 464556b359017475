import { BaseState } from '../base';

/** Empty: community membership is stored in the user and filters states. */
export class CommunityState extends BaseState {}
