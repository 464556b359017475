import { observable, observableRef } from 'mobx';
import { Storage } from '~/common/storage';
import { BaseState } from '../base';

export class FiltersState extends BaseState {
  /** The community whose lists the app shows. */
  @observable accessor activeCommunityId: number | null = null;
  @observable accessor activeSportId: number | null = null;
  @observableRef accessor filterSportIds: readonly number[] = [];

  get activeCommunity() {
    return this.activeCommunityId === null ? undefined : Storage.communities.getById(this.activeCommunityId);
  }
}
