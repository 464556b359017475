import { BaseState } from '../base';

export class ContentState extends BaseState {}
