import { BaseState } from '../base';

export class NotificationsState extends BaseState {}
