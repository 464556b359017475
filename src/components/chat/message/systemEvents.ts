/*
 * Turns system messages into display text with two parallel switches over the message's content:
 * one describes the event, the other gives the new value that came with it. Both return null for
 * events they do not cover, and callers leave out that part. Names, meets and communities are read
 * from the stores at the time of the call, so an observer that calls these functions updates when
 * they change.
 */
import { ChannelGateDirection, ChannelSystemEvent, ChannelType, MeetFeeType } from 'contract';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { formatDateFromUnix } from '~/common/time';
import { currencyFormat } from '~/common/utilities';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';

/**
 * In a system message the content field holds one of these event codes, not text to display.
 */
const { CompetitionPublished, MeetCancelled, MeetCreated, MeetEnded } = ChannelSystemEvent;
const { MeetUpdatedFee, MeetUpdatedLocation, MeetUpdatedTime } = ChannelSystemEvent;

/**
 * Undefined for other channel types or a meet that is not found. Callers then use their defaults:
 * the player's wording, and the user's own community.
 */
const meetOf = ({ type, referenceId }: Channel) =>
  type === ChannelType.Meet ? stores.states.meets.getByMeetId(referenceId) : undefined;

/** "You", or the name. */
export function speakerOf({ userId, user }: ChannelMessage): string {
  // Without the null check, a message without an author would read as "You" whenever the viewer's
  // id is null too.
  if (userId !== null && userId === stores.states.user.userId) return i18n.s('common:you_');
  return user?.name ?? i18n.s('common:unknown');
}

/** The people who joined or left, once their names are known, and which of the two they did. */
export function gatingOf({ gating }: ChannelMessage) {
  const people = stores.states.players.getByUserIds(gating?.userIds ?? []);
  // Any other direction, and also missing gating data, reads as having left.
  const hasJoined = gating?.dir === ChannelGateDirection.Joined;
  // The list is all or nothing: if three people joined and one name is still unknown, it stays
  // empty until that name arrives.
  return {
    people: people.every(({ hasName }) => hasName) ? people : [],
    action: i18n.s(hasJoined ? 'channels:gating.joined' : 'channels:gating.left'),
  };
}

/** A one-line description of the event; empty for event types that this app version doesn't know. */
export function eventText(channel: Channel, message: ChannelMessage): string | null {
  switch (message.content) {
    case MeetEnded: {
      // Host is tested before coach, so somebody who is both gets the host's wording. A viewer who
      // does not take part gets the player's.
      const own = meetOf(channel)?.userParticipant;
      const role = own?.isHost ? 'host' : own?.isCoach ? 'coach' : 'play';
      return i18n.s(`channels:meet.ended.${role}`);
    }
    case MeetCancelled:
      return i18n.s('channels:meet.cancelled');
    case MeetCreated:
      return i18n.s('channels:meet.created');
    case MeetUpdatedLocation:
      return i18n.s('channels:meet.updated_location', { name: speakerOf(message) });
    case MeetUpdatedTime:
      return i18n.s('channels:meet.updated_time', { name: speakerOf(message) });
    case MeetUpdatedFee:
      return i18n.s('channels:meet.updated_fee', { name: speakerOf(message) });
    case CompetitionPublished:
      return i18n.s('channels:competition.published');
    default:
      return null;
  }
}

/** The new place, time or fee. */
export function eventDetail(channel: Channel, { content, data }: ChannelMessage): string | null {
  if (!data) return null;
  const { user } = stores.states;
  // The community supplies the time zone and the locale. The meet's own comes first, then the
  // user's active one, then the first the user belongs to. If the lookup finds none, both values
  // are undefined.
  const communityId = meetOf(channel)?.communityId ?? user.activeCommunityId ?? user.communityIds[0];
  const community = Storage.communities.getById(communityId ?? 0);
  switch (content) {
    case MeetUpdatedLocation:
      // An empty address becomes null, so that no blank link is drawn.
      return (data.address as string) || null;
    case MeetUpdatedTime:
      return data.start_datetime
        ? formatDateFromUnix(
            Number(data.start_datetime),
            community?.timezone,
            i18n.s('datetime:full_date_time'),
          )
        : null;
    case MeetUpdatedFee:
      return feeText(data, community?.locale);
    default:
      return null;
  }
}

function feeText(data: Record<string, unknown>, locale?: string): string | null {
  // A missing amount becomes NaN here, which the check for a stated fee below treats like zero.
  const [type, fee] = [data.fee_type as MeetFeeType, Number(data.fee_amount)];
  if (type === MeetFeeType.Free) return i18n.s('common:free');
  const isPaid = type === MeetFeeType.PerPax || type === MeetFeeType.TotalAutoSplit;
  // A fee type that is not handled here gives no detail at all, in contrast to None, which is
  // reported as not stated.
  if (!isPaid && type !== MeetFeeType.None) return null;
  // Reached by None and by paid types without a usable amount. PerPax with an amount of 0 reads as
  // not stated, while PerPax with 5 goes on to the price per player.
  if (!isPaid || !fee) return i18n.s('payment:fee_not_stated');
  const amount = currencyFormat(locale, fee, data.fee_currency as string | undefined);
  return type === MeetFeeType.PerPax
    ? i18n.s('MeetDetailOverlay:fee_per_player', { amount })
    : i18n.s('MeetDetailOverlay:fee_total', { amount });
}
