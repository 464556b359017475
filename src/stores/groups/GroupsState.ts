import { observableRef } from 'mobx';
import { BaseState } from '../base';

export class GroupsState extends BaseState {
  @observableRef accessor groups: readonly { id: number }[] = [];
}
