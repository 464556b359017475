/*
 * Describes a cached club, meet or competition in one common form for sharing. findShareTarget
 * chooses a builder by context, and the builder reads the store once and returns null if nothing
 * is held there. Names and permissions are fixed at that moment, while message and askForAccess
 * are functions to be called later: the message can thus be written for the target's own link or
 * for one with an access token. What may be invited to or promoted is decided here for each kind.
 */
import { CompetitionStatus, GroupType, MeetStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { WithModel } from '~/stores/base';
import { clubInvitation } from './clubInvitation';

/** A club, meet or competition, as the share sheet needs it. */
export interface ShareTarget {
  /**
   * A number for clubs and meets, text for competitions.
   */
  id: number | string;
  name: string;
  imageUrl?: string | null;
  /** There is nothing left to join. */
  isOver?: boolean;
  /** Its own link. */
  uri: string;
  /** Requests a link with an access token. Only admins may share one. */
  askForAccess?: () => Promise<WithModel<string>>;
  /** The share message for the given link. */
  message: (link: string) => string;
  /**
   * True for a standard, gated club, for the host of a meet and for the admin of a competition;
   * the latter two only until it is over, and never for a meet listing.
   */
  mayInvite: boolean;
  /**
   * Only a meet can have this: one that the user may invite to and that is not full.
   */
  mayPromote: boolean;
}

const { Cancelled, Ended } = CompetitionStatus;

/** Null while it is not cached. */
export function findShareTarget(context: string, id: string): ShareTarget | null {
  // Club and meet ids are turned into numbers, competition ids stay text. Both meet contexts find
  // the same meet, but a listing has its own message and no invitations.
  switch (context) {
    case 'group':
      return club(Number(id));
    case 'meet':
      return meet(Number(id), false);
    case 'meet-listing':
      return meet(Number(id), true);
    case 'competition':
      return competition(id);
    default:
      return null;
  }
}

function club(id: number): ShareTarget | null {
  const group = stores.states.groups.getByGroupId(id);
  if (!group) return null;
  const { imageUrl, name, refCode: club_code, uri } = group;
  return {
    id,
    name,
    imageUrl,
    uri,
    askForAccess: group.isUserAdmin ? () => stores.services.groups.group.getGroupAccessUri(id) : undefined,
    // Ignores the link, since the text carries the club's code. clubInvitation replaces this text
    // if the club is private.
    message: () =>
      clubInvitation(group, i18n.s('ShareActionSheetOverlay:share_message.group.copy', { name, club_code })),
    mayInvite: group.type === GroupType.Standard && group.isUserGated,
    mayPromote: false,
  };
}

function meet(id: number, isListing: boolean): ShareTarget | null {
  const held = stores.states.meets.getByMeetId(id);
  if (!held) return null;
  const { isFull, isPast, location, name, startDateTimeLocalMoment: start, uri, userParticipant } = held;
  const isCanceled = held.status === MeetStatus.Cancelled;
  // The two reasons stay separate as well, because the message words them differently.
  const isOver = isPast || isCanceled;
  // The user may have no participant record; the strict comparison turns that into false.
  const mayInvite = !isListing && !isOver && userParticipant?.isHost === true;
  // An empty location name also reads as still to be determined, which ?? would not achieve.
  const about = {
    name,
    datetime: start.format(i18n.s('datetime:short_date_time')),
    location: location?.name || i18n.s('common:to_be_determined'),
  };
  return {
    id,
    name,
    isOver,
    uri,
    // The order matters: a cancelled meet from last week gets just its name and link, not the text
    // for one that took place.
    message(link) {
      if (isCanceled) return `${name}: ${link}`;
      if (isPast) return i18n.s('ShareActionSheetOverlay:share_message.past.copy', { name, link });
      return isListing
        ? i18n.s('ShareActionSheetOverlay:share_message.meet_listing.copy', { ...about, link })
        : i18n.s('ShareActionSheetOverlay:share_message.meet.copy', { ...about, link });
    },
    mayInvite,
    mayPromote: mayInvite && !isFull,
  };
}

function competition(id: string): ShareTarget | null {
  const held = stores.states.competitions.getCompetitionById(id);
  if (!held) return null;
  const { name, status, uri, userParticipant } = held;
  const isAdmin = userParticipant?.isAdmin === true;
  return {
    id,
    name,
    uri,
    askForAccess: isAdmin
      ? () => stores.services.competitions.competition.getCompetitionAccessUri(id)
      : undefined,
    isOver: status === Ended || status === Cancelled,
    // The kind completes the text key: an ended competition uses the same past text as a meet, and
    // any other that is not cancelled uses the competition text.
    message(link) {
      if (status === Cancelled) return `${name}: ${link}`;
      const kind = status === Ended ? 'past' : 'competition';
      return i18n.s(`ShareActionSheetOverlay:share_message.${kind}.copy`, { name, link });
    },
    mayInvite: isAdmin && status !== Cancelled && status !== Ended,
    mayPromote: false,
  };
}
