import { runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { BaseService } from '../base';

/** Switches the active community and sport. */
export class FiltersServices extends BaseService {
  /** Picks an active sport when there is none: the one played last, if the user still plays it. */
  async load(): Promise<void> {
    const { filters, user } = this.states;
    if (filters.activeSportId !== null) return;
    const [latest] = (await this.services.players.getRecentActivityPlayers()).models ?? [];
    const played = latest && user.sportIds.includes(latest.sport_id) ? latest.sport_id : null;
    // Sorted as strings, so "10" comes before "9".
    const [first] = [...user.sportIds].map(String).toSorted();
    await this.changeActiveSport(played ?? (first === undefined ? null : Number(first)));
  }

  /** Applies locally even if the request fails. */
  async changeActiveCommunity(activeCommunityId: number): Promise<void> {
    const { app, filters, user } = this.states;
    runInAction(() => {
      filters.activeCommunityId = activeCommunityId;
      user.activeCommunityId = activeCommunityId;
    });
    await this.services.user.updateCommunityActive(activeCommunityId);
    i18n.changeCountry(filters.activeCommunity?.country_code);
    i18n.compile();
    void filters.offlineSave();
    void this.services.ads.loadAds(true);
    await app.bus.emit('activeCommunity/changed', { activeCommunityId });
  }

  async changeActiveSport(activeSportId: number | null | undefined): Promise<void> {
    if (!activeSportId) return;
    const { app, filters } = this.states;
    runInAction(() => (filters.activeSportId = activeSportId));
    void filters.offlineSave();
    await app.bus.emit('activeSport/changed', { activeSportId });
  }
}
