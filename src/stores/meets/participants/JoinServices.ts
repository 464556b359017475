import {
  DUPRAccountGateType,
  fillsFromWaitlist,
  getDUPRRequirementStatus,
  GroupVisibility,
  MeetParticipantRequirementStatus,
  MeetParticipantStatus,
  MeetParticipantType,
  PICKLEBALL_SPORT_ID,
  strictest,
} from 'contract';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { timeout } from '~/common/utilities';
import type { NavigableComponent } from '../../navigation';
import type { Meet } from '../Meet';
import { AnswerServices, type MeetReference } from './AnswerServices';
import { mustMeetRequirements, statusToAskFor } from './joining';

const { Denied } = MeetParticipantRequirementStatus;

/** Milliseconds to read the join confirmation before the club is offered. */
const CLUB_OFFER = 800;

export interface GolfChoice {
  /** The tee time, in seconds after midnight. */
  slot?: number | null;
  /** The caddie. */
  jersey?: string | null;
}

export interface JoinOptions {
  /** Opens the requirements form even if nothing is missing. */
  alwaysShowRequirements?: boolean;
  /** Skips further prompts. */
  force?: boolean;
  /** Shows no success message. */
  silent?: boolean;
}

interface JoinAttempt {
  meet: MeetReference;
  /** Where the user has tapped. Without a connection, they may be elsewhere when they are in. */
  page: NavigableComponent | undefined;
  golf?: GolfChoice | null;
  options: JoinOptions;
  afterJoin?: () => Promise<unknown>;
  /**
   * The user has an external rating account. If it was just linked, the cached player may not show it yet.
   */
  isLinked?: boolean;
}

/** The flow in which the signed-in user joins a meet. */
export abstract class JoinServices extends AnswerServices {
  async onJoin(
    meet: MeetReference,
    golf?: GolfChoice | null,
    options?: JoinOptions | null,
    afterJoin?: () => Promise<unknown>,
  ): Promise<void> {
    const page = this.states.navigation.top;
    await this.attemptJoin({ meet, page, golf, options: { ...options }, afterJoin });
  }

  /**
   * One attempt to join. A required prompt ends it; confirming the prompt calls this again with the meet's
   * latest state.
   */
  private async attemptJoin(wish: JoinAttempt): Promise<void> {
    const meet = await this.find(wish.meet);
    if (!meet) return;
    const hasJoined = await this.inTurn(meet.id, `join ${wish.golf?.slot ?? ''}`, () =>
      this.join(wish, meet.id),
    );
    if (!hasJoined) return;
    await wish.afterJoin?.();
    await this.offerClub(meet, wish.page);
  }

  private async join(wish: JoinAttempt, meetId: number): Promise<boolean> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return false;
    const { alwaysShowRequirements, force, silent } = wish.options;
    const { userParticipant: own } = meet;
    if (meet.isJoinBlocked) return this.refuse('meets:join_meet.blocked');
    if (own?.isInvited && own.hasRole) return this.acceptRole(meet);
    if (!force && (alwaysShowRequirements || !this.hasRequirements(meet, wish.golf)))
      return this.askRequirements(wish);

    const { levelRequirementStatus: level } = meet;
    const isFresh = mustMeetRequirements(own);
    const isRated = meet.sportId === PICKLEBALL_SPORT_ID && meet.sportConfig?.duprSubmit;
    const hasNotice = isRated && !force && own?.referenceType !== MeetParticipantType.Reserved;
    // Don't refuse a user without a rating yet: the notice offers to link a rating account.
    if (isFresh && level === Denied && !(hasNotice && meet.lacksRating))
      return this.refuse('meets:join_meet.invalid_lvl');
    if (hasNotice) return this.showRatingNotice(wish, meet);
    const account = wish.isLinked
      ? getDUPRRequirementStatus(meet.sportConfig, meet.autoApproval, true)
      : meet.duprRequirementStatus;
    if (isFresh && account === Denied) return this.refuse('dupr:account_requirement.3.note');

    const status = statusToAskFor(meet, strictest(level, account));
    const { slot, jersey } = wish.golf ?? {};
    const isTaken = await this.write(meet, { status, slot: slot ?? undefined, jersey: jersey ?? undefined });
    if (isTaken && !silent) this.services.app.ui.indicate(textFor(meet));
    void this.services.app.refreshHome();
    return isTaken;
  }

  /** A coach, referee or host takes no spot from the players. A host can confirm those who also play. */
  private async acceptRole(meet: Meet): Promise<boolean> {
    const isTaken = await this.write(meet, { status: MeetParticipantStatus.Spectator });
    void this.services.app.refreshHome();
    return isTaken;
  }

  /** Whether the user plays the sport, and has provided the details that the meet requires. */
  private hasRequirements(meet: Meet, golf: JoinAttempt['golf']): boolean {
    const { ageGroup, gender, sportIds } = this.states.user;
    return (
      sportIds.includes(meet.sportId) &&
      (!meet.ageGroup || ageGroup !== null) &&
      (!meet.gender || gender !== null) &&
      // The host may have dropped the tee time since it was chosen.
      (!meet.isGolfTeeTime || meet.slots.some((slot) => String(slot) === String(golf?.slot)))
    );
  }

  private async askRequirements(wish: JoinAttempt): Promise<false> {
    const { id, referenceCode } = wish.meet;
    const options = { ...wish.options, alwaysShowRequirements: false };
    const onSuccess = (golf?: GolfChoice) => this.attemptJoin({ ...wish, options, golf: golf ?? wish.golf });
    await this.services.navigation.post(`/overlays/join/meet/${referenceCode || id}`, { onSuccess });
    return false;
  }

  private async showRatingNotice(wish: JoinAttempt, meet: Meet): Promise<false> {
    const onAnswer = (isLinked: boolean) => {
      if (!isLinked && meet.sportConfig?.duprAccount === DUPRAccountGateType.Strict) return;
      void this.attemptJoin({ ...wish, isLinked, options: { ...wish.options, force: true } });
    };
    await this.services.navigation.post('/overlays/dupr/submit-notice', null, onAnswer);
    return false;
  }

  private async offerClub(meet: Meet, page: JoinAttempt['page']): Promise<void> {
    await timeout(CLUB_OFFER);
    const club = meet.groupRef;
    if (club && club.userStatus === null && club.visibility === GroupVisibility.Public)
      await this.services.navigation.postFrom(page, `/overlays/quick-join-club/${club.id}`);
  }

  private refuse(key: string): false {
    this.say(key);
    return false;
  }
}

/** The confirmation for the status that the server assigned. */
function textFor({ userParticipant: own, startDateTime, autoApproval }: Meet): string {
  const { Approved, Hold, Waitlist } = MeetParticipantStatus;
  const isFilledByHost = !fillsFromWaitlist(startDateTime, autoApproval, getCurrentTimestamp());
  switch (own?.status) {
    case Approved:
      return i18n.s('meets:joined.text');
    case Waitlist:
      return i18n.s(isFilledByHost ? 'meets:waitlisted.text.by_host' : 'meets:waitlisted.text');
    case Hold:
      return i18n.s('meets:on_hold.text');
    default:
      return i18n.s('common:requested_to_join');
  }
}
