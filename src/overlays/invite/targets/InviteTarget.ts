import i18n from '~/common/i18n';
import type { PlayerStatus } from '~/components/players/StatusText';
import stores from '~/stores';
import type { CompetitionParticipant } from '~/stores/competitions';
import type { Group } from '~/stores/groups';
import type { MeetGroup } from '~/stores/meets';

export type InviteTab =
  | 'favorites'
  | 'free_agent'
  | 'spectators'
  | 'suggested'
  | 'recent_activity'
  | 'club_tags';

export interface Picks {
  userIds: readonly number[];
  tagIds: readonly string[];
}

/** What the invitation page invites to. There is one subclass per context; the defaults suit most of them. */
export abstract class InviteTarget {
  /** Picks are added without the person being asked. */
  readonly isAdding: boolean = false;
  readonly rowActionKey: string = 'common:invite';
  /** Rows show each player's level in the target's sport. */
  readonly showsLevels: boolean = false;
  protected readonly id: string;

  constructor(id: string) {
    this.id = id;
  }

  /** The cached club, chat, meet or competition. It can disappear while the page is open. */
  abstract get reference(): object | null | undefined;

  /** Users who cannot be picked. */
  abstract get unavailable(): ReadonlySet<number>;

  /** How many people can be picked. */
  get most(): number {
    return Infinity;
  }

  /** Apart from the favourites. */
  abstract get tabs(): InviteTab[];

  /** Resolves to the key of the success text, if there is one, or to null after a failure, which the services show. */
  abstract submit(picks: Picks): Promise<string | null | undefined>;

  /** Where suggestions come from. */
  get scope(): Pick<Group, 'sport' | 'communityId'> | null | undefined {
    return undefined;
  }

  get meetId(): number | undefined {
    return undefined;
  }

  get clubLink(): MeetGroup | undefined {
    return undefined;
  }

  get freeAgents(): readonly CompetitionParticipant[] {
    return [];
  }

  get spectators(): readonly CompetitionParticipant[] {
    return [];
  }

  get initialPicks(): Picks {
    return { userIds: [], tagIds: [] };
  }

  /** For people who don't use the app yet. */
  get invitation(): { message: string; url?: string } {
    return { message: i18n.s('share:generic_copy'), url: stores.states.user.referralUrl };
  }

  statusOf(_userId: number): PlayerStatus | undefined {
    return undefined;
  }

  async load(): Promise<void> {}

  /** The user left by the back arrow. */
  leave(_picks: Picks): void {}
}

export const INVITED = 'InviteFriendsOverlay:invited';
export const ADDED = 'InviteFriendsOverlay:added';

/** The success text, if something was sent. Null if any of it failed. */
export function confirmation(responses: readonly { isSuccess: boolean }[], textKey: string) {
  if (responses.some(({ isSuccess }) => !isSuccess)) return null;
  return responses.length ? textKey : undefined;
}
