import { BaseState } from '../base';

/** Holds nothing: who belongs where is known by the user and the filters. */
export class CommunityState extends BaseState {}
