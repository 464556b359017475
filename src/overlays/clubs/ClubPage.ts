import { DenormalizedGroupScope, GroupVisibility } from 'contract';
import { observable } from 'mobx';
import { Loader } from '~/common/loading';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { shareClub } from './clubActions';

export interface ClubRouteData {
  groupId: string;
  /** The token of a link that opens a private club. */
  at?: string;
}

export interface ClubPaneProps {
  page: ClubPage;
  group: Group;
}

const { Admins, Counts, CoverMedia, Integrations, ScheduleDays, Tags, User } = DenormalizedGroupScope;
const SCOPES = [Counts, Tags, Admins, User, ScheduleDays, CoverMedia, Integrations];

/** What the views of one open club page share: the club's loader, the access token and the links to other pages. */
export class ClubPage {
  readonly id: number;
  readonly at: string | undefined;
  readonly loader: Loader<Group>;
  /** How often the page has come back to the top. See `useRefresh`. */
  @observable accessor returns = 0;
  @observable accessor hasLoaded = false;

  /**
   * With `checksAccess`, a cached private club stays hidden from outsiders even before the server responds.
   */
  constructor({ groupId, at }: ClubRouteData, { checksAccess = false } = {}) {
    this.id = Number(groupId);
    this.at = at || undefined;
    this.loader = new Loader({
      load: () => {
        const { app, groups } = stores.services;
        const request = groups.group.loadGroupById(this.id, SCOPES, this.at);
        return this.at && !this.loader.outcome
          ? app.url.keepUntilAnswered(`/overlays/clubs/${this.id}`, this.at, request)
          : request;
      },
      cached: () => stores.states.groups.getByGroupId(this.id),
      isPrivate: (group) =>
        (checksAccess || this.isRefused(group)) &&
        !this.hasAccess(group) &&
        !stores.states.user.hasPrivilegedAccess,
    });
  }

  /** Ignores staff privileges. The server also knows who has come by the link, so what it sends to others is open. */
  hasAccess(group: Group): boolean {
    const isSent = this.loader.outcome === 'loaded' && !stores.states.user.hasPrivilegedAccess;
    return group.isUserAccessible || ((this.at !== undefined || isSent) && !this.isRefused(group));
  }

  /** After a 403 the token no longer counts. */
  private isRefused(group: Group): boolean {
    const wasRefused = this.loader.outcome === 'private';
    return group.visibility === GroupVisibility.Private && (wasRefused || group.isRefused);
  }

  async activate(): Promise<void> {
    if (this.hasLoaded) this.returns += 1;
    await this.loader.load();
    this.hasLoaded = true;
  }

  /** Opens a sub-page of the club, such as "/about", and passes the token on. */
  open(path: string, pushType?: number): void {
    void stores.services.navigation.post(
      `/overlays/clubs/${this.id}${path}`,
      { at: this.at },
      undefined,
      pushType,
    );
  }

  readonly openMenu = () => this.open('/menu');
  readonly share = () => shareClub(this.id);
}
