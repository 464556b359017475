import { BaseState } from '../base';

export class SchedulesState extends BaseState {}
