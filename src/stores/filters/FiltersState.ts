import { Times } from 'contract';
import { observable, observableRef } from 'mobx';
import { Storage } from '~/common/storage';
import { BaseState } from '../base';

export class FiltersState extends BaseState {
  /** The community whose lists the app shows. */
  @observable accessor activeCommunityId: number | null = null;
  @observable accessor activeSportId: number | null = null;
  @observableRef accessor filterSportIds: readonly number[] = [];
  @observableRef accessor times: readonly Times[] = Object.values(Times);
  /** In `distanceUnit`; null for no limit. */
  @observable accessor maxDistance: number | null = null;
  /** Only meets that have places left. */
  @observable accessor notFull = false;

  get activeCommunity() {
    return this.activeCommunityId === null ? undefined : Storage.communities.getById(this.activeCommunityId);
  }

  get distanceUnit(): 'mi' | 'km' {
    return ['USA', 'GBR'].includes(this.activeCommunity?.country_code ?? '') ? 'mi' : 'km';
  }
}
