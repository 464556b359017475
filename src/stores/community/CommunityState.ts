import { BaseState } from '../base';

export class CommunityState extends BaseState {}
