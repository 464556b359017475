/*
 * Adds nothing to the base state; sending feedback stores nothing here.
 */
import { BaseState } from '../base';

export class FeedbackState extends BaseState {}
