import { BaseState } from '../base';

export class CompetitionsState extends BaseState {}
