import {
  MeetMediaOrigin,
  MeetParticipantStatus,
  type MeetMediaRecord,
  type MeetParticipantRecord,
  type MeetRecord,
  type MeetSummaryRecord,
  type RefusedMeetRecord,
} from '../../contract/index.ts';
import { withHash } from '../core/http/hash.ts';
import type { User } from '../core/data/users.ts';
import { provesToken } from '../core/auth/permissions.ts';
import { without } from '../core/objects.ts';
import { locationRecord } from '../core/locations.ts';
import { clubs } from '../groups/index.ts';
import { mediaItem } from '../media/index.ts';
import { isInClubOf } from './clubs.ts';
import { chatPicturesOf, kudosOf, statLineOf, transactionsOf } from './hooks.ts';
import { entryOf, isHostOf, seesTeams } from './people.ts';
import type { Entry, Meet, MeetDocument } from './stored.ts';

function recordOf(entry: Entry, areTeamsShown: boolean): MeetParticipantRecord {
  // A list has thousands of entries, for which `without` would take too long.
  const { device_id: _device, added_by: _adder, last_seen: _seen, ...record } = entry;
  return { ...record, team_id: areTeamsShown ? entry.team_id : null } as MeetParticipantRecord;
}

export const entryRecord = (meet: Meet, entry: Entry, viewer: User): MeetParticipantRecord =>
  recordOf(entry, seesTeams(meet, viewer));

export function entryRecords(meet: Meet, viewer: User): MeetParticipantRecord[] {
  const areTeamsShown = seesTeams(meet, viewer);
  return meet.participants.map((entry) => recordOf(entry, areTeamsShown));
}

export function ownEntryRecord(meet: Meet, viewer: User): MeetParticipantRecord | null {
  const own = entryOf(meet, viewer.id);
  return own && entryRecord(meet, own, viewer);
}

export function mediaRecords(meet: Meet, viewer: User): MeetMediaRecord[] {
  const from = (ids: readonly string[], origin: MeetMediaOrigin) =>
    ids.flatMap((id) => {
      const media = mediaItem(id);
      return media ? [{ media, origin }] : [];
    });
  return [
    ...from(
      meet.media.map(({ id }) => id),
      MeetMediaOrigin.Meet,
    ),
    ...from(chatPicturesOf(meet.id, viewer), MeetMediaOrigin.Chat),
  ];
}

/** The access token is sent only to viewers who may share it, or who sent it in the request. */
function holdsToken(meet: Meet, viewer: User, token: string | null): boolean {
  return isHostOf(meet, viewer) || isInClubOf(viewer.id, meet) || provesToken(token, meet);
}

const MOST_IN_SUMMARY = 50;
const NOT_SENT = ['access_token', 'previewed_config', 'created_by', 'created_at'] as const;

/** The meet as this viewer may see it. */
export function meetRecord(meet: Meet, viewer: User, token: string | null = null): MeetRecord {
  const record = {
    ...without(meet as MeetDocument, NOT_SENT),
    location: locationRecord(meet.location_id),
    participants: entryRecords(meet, viewer),
    media: mediaRecords(meet, viewer),
    payment_transactions: transactionsOf(meet, viewer),
    stat_line: statLineOf(meet, viewer),
    ...kudosOf(meet, viewer),
    ...(holdsToken(meet, viewer, token) && { access_token: meet.access_token }),
  };
  return withHash('meets', meet.id, viewer, [], record);
}

/** Cards show a few faces and `counts`, so the summary of a crowd lists only the first who are in. */
function shownFirst({ participants }: Meet): readonly Entry[] {
  if (participants.length <= MOST_IN_SUMMARY) return participants;
  const isIn = ({ is_coach, is_host, status }: Entry) =>
    is_host || is_coach || status === MeetParticipantStatus.Approved;
  return participants.toSorted((a, b) => Number(isIn(b)) - Number(isIn(a))).slice(0, MOST_IN_SUMMARY);
}

export function summaryRecord(meet: Meet, viewer: User): MeetSummaryRecord {
  const [link] = meet.groups;
  const { id, type, status, privacy, name, start_datetime, end_datetime, community_id, sport_id } = meet;
  const { sport_format_id, min_sport_level_value, max_sport_level_value, gender, age_group, num_players } =
    meet;
  return {
    id,
    type,
    status,
    privacy,
    name,
    start_datetime,
    end_datetime,
    community_id,
    sport_id,
    sport_format_id,
    min_sport_level_value,
    max_sport_level_value,
    gender,
    age_group,
    num_players,
    location: locationRecord(meet.location_id),
    user_participant: ownEntryRecord(meet, viewer),
    participants: shownFirst(meet).map(({ reference_type, reference_id, status, is_host, is_coach }) => ({
      reference_type,
      reference_id,
      status,
      is_host,
      is_coach,
    })),
    group_id: link?.groupId ?? null,
    group_name: (link && clubs.get(link.groupId)?.name) ?? null,
    group_tag_ids: [...(link?.groupTagIds ?? [])],
    counts: {
      confirmed: meet.participants.filter(({ status }) => status === MeetParticipantStatus.Approved).length,
    },
  };
}

/** The public fields of a private meet. */
export function publicFields(meet: Meet): RefusedMeetRecord {
  const { id, reference_code, name, privacy, sport_id, community_id, start_datetime, duration } = meet;
  return {
    not_authorized: true,
    id,
    reference_code,
    name,
    privacy,
    sport_id,
    community_id,
    start_datetime,
    duration,
  };
}
