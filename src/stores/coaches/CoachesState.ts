import { BaseState } from '../base';

export class CoachesState extends BaseState {}
