import { observableRef } from 'mobx';
import { BaseState } from '../base';
import type { Group } from './Group';

export class GroupsState extends BaseState {
  @observableRef accessor groups: readonly Group[] = [];

  getByGroupId(id: number): Group | undefined {
    return this.groups.find((group) => group.id === id);
  }
}
