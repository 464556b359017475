import { BaseState } from '../base';

export class AnnouncementsState extends BaseState {}
