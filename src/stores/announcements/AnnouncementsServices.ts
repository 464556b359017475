/*
 * Sorts the server's one-time records by type. Kudos go into the shared state and stay there until
 * they are deleted, whereas URIs are opened after a short wait and never enter the state. Deleting
 * asks the server first and changes the state only on success, so a failed request leaves the
 * announcements on screen.
 */
import { type AnnouncementRecord, AnnouncementType, DISPLAYED_ANNOUNCEMENTS } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { timeout } from '~/common/utilities';
import { BaseAPI, BaseService } from '../base';
import { Announcement } from './Announcement';

/** Milliseconds to wait for the first screen before opening a page over it. */
const FIRST_SCREEN = 500;

class AnnouncementsAPI extends BaseAPI {
  loadAnnouncements() {
    return this.gateway.sendWithToken<(AnnouncementRecord | null)[]>('GET', '/announcements');
  }

  deleteAnnouncements(ids: readonly string[]) {
    return this.gateway.sendWithToken('DELETE', '/announcements', { ids });
  }
}

type Routes = Extract<AnnouncementRecord, { type: typeof AnnouncementType.OpenUri }>;

/** One-time announcements from the server: kudos received, and pages to open. */
export class AnnouncementsServices extends BaseService {
  readonly api = new AnnouncementsAPI();

  /** Loads the announcements, and opens their page if any is of a displayed type. */
  async check(): Promise<void> {
    await this.loadAnnouncements();
    // A failed load keeps the previous list, so announcements from an earlier load count here too.
    const { announcements } = this.states.announcements;
    if (announcements.some(({ type }) => DISPLAYED_ANNOUNCEMENTS.includes(type)))
      await this.services.navigation.post('/overlays/announcements');
  }

  @asyncTime()
  async loadAnnouncements(): Promise<APIResponse> {
    const response = await this.api.loadAnnouncements();
    if (!response.isSuccess) return response;
    const records = ((response.body ?? []) as (AnnouncementRecord | null)[]).filter(
      (record) => record !== null,
    );
    const announcements = records
      .filter(({ type }) => type === AnnouncementType.KudoReceived)
      .map((record) => new Announcement(this.states, record));
    // Replaces the whole list instead of adding to it, so loading twice creates no duplicates.
    runInAction(() => (this.states.announcements.announcements = announcements));
    const givers = announcements.flatMap(({ data }) => data?.sourceUserIds ?? []);
    if (givers.length) this.services.players.getPlayersByUserIds(givers);
    const routes = records.filter((record): record is Routes => record.type === AnnouncementType.OpenUri);
    // Not awaited, as opening waits for the first screen and for each page.
    if (routes.length) void this.openOnce(routes);
    return response;
  }

  /** Without ids, deletes all cached announcements. */
  @asyncTime()
  async deleteAnnouncements(
    ids: readonly string[] = this.states.announcements.announcements.map(({ id }) => id),
  ): Promise<APIResponse> {
    const response = await this.api.deleteAnnouncements(ids);
    // Read after the request, so announcements that were loaded in the meantime are kept.
    const { announcements } = this.states;
    const left = announcements.announcements.filter(({ id }) => !ids.includes(id));
    if (response.isSuccess) runInAction(() => (announcements.announcements = left));
    return response;
  }

  /** Opens each route, unless it or an equivalent page is already open. */
  private async openOnce(routes: readonly Routes[]): Promise<void> {
    // Compared again after the wait: if the session has changed by then, nothing is opened or
    // deleted.
    const { token } = this.states.auth;
    await timeout(FIRST_SCREEN);
    if (token !== this.states.auth.token) return;
    for (const { data } of routes) {
      const { uri, existing_uris_check: others = [] } = data ?? {};
      // Read anew for each route, because the previous one may just have opened a page.
      const open = this.states.navigation.allUris;
      if (uri && ![uri, ...others].some((each) => open.includes(each)))
        await this.services.navigation.post(uri);
    }
    // Includes skipped routes and those without a URI, which would otherwise come back with the
    // next load.
    await this.deleteAnnouncements(routes.map(({ id }) => id));
  }
}
