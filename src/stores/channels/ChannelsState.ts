import { BaseState } from '../base';

export class ChannelsState extends BaseState {}
