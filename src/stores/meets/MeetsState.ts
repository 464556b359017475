import { BaseState } from '../base';

export class MeetsState extends BaseState {}
