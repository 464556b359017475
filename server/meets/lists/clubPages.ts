import {
  ActivityContext,
  AttendanceStatus,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetStatus,
  MeetType,
  UserPermissions,
  wasAbsent,
  type ClubMeetActivityRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { may } from '../../core/auth/permissions.ts';
import { sql } from '../../core/data/db.ts';
import type { User } from '../../core/data/users.ts';
import {
  clubDeleted,
  isMemberWith,
  meetAttendance,
  meetCountsOfClub,
  meetsOfClub as askedMeets,
  nextMeetOfClub,
  playOfClub,
} from '../../groups/index.ts';
import { kudosOf } from '../hooks.ts';
import { unlinkMeet } from '../changes.ts';
import { locationRecord } from '../../core/locations.ts';
import { entryOf, hasPlayed, maySeeMeet, peopleOf } from '../people.ts';
import { ownEntryRecord } from '../records.ts';
import { countMeetsOfClub, meets, meetsOfClub, ownMeetsOfClub, type Entry, type Meet } from '../stored.ts';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;

/** The number of participants in each status. Once the meet is over, those who came have joined. */
export function statusCounts(meet: Meet): ClubMeetActivityRecord['participants_status_count'] {
  const { participants } = meet;
  const count = (...status: MeetParticipantStatus[]) =>
    participants.filter((entry) => status.includes(entry.status)).length;
  return {
    joined: isOver(meet) ? participants.filter(hasPlayed).length : count(Approved),
    waitlisted: count(Waitlist, Hold),
    requested: count(Requested),
    no_show: participants.filter(({ tags }) => tags.includes(MeetParticipantTag.NoShow)).length,
  };
}

const activityRecord = (meet: Meet, viewer: User): ClubMeetActivityRecord => ({
  context: ActivityContext.Meet,
  id: meet.id,
  name: meet.name,
  status: meet.status,
  type: meet.type,
  privacy: meet.privacy,
  start_datetime: meet.start_datetime,
  end_datetime: meet.end_datetime,
  duration: meet.duration,
  num_players: meet.num_players,
  community_id: meet.community_id,
  sport_id: meet.sport_id,
  sport_format_id: meet.sport_format_id,
  gender: meet.gender,
  age_group: meet.age_group,
  location: locationRecord(meet.location_id),
  user_participant: ownEntryRecord(meet, viewer),
  participants_status_count: statusCounts(meet),
  ...kudosOf(meet, viewer),
});

const isOver = ({ end_datetime }: Meet) => end_datetime < clock.now();
const isOn = ({ status }: Meet) => status !== MeetStatus.Cancelled;

askedMeets.implement((clubId, viewer, { isPast, min, max, meetTypes, limit }) => {
  const found = meetsOfClub(clubId, { min: min ?? undefined, max: max ?? undefined }).filter(
    (meet) => (!meetTypes.length || meetTypes.includes(meet.type)) && maySeeMeet(viewer, meet),
  );
  const inOrder = isPast
    ? found.toSorted((a, b) => b.end_datetime - a.end_datetime || a.id - b.id)
    : found.toSorted((a, b) => a.start_datetime - b.start_datetime || a.id - b.id);
  return inOrder.slice(0, limit).map((meet) => activityRecord(meet, viewer));
});

meetCountsOfClub.implement((clubId, viewer) => {
  const now = clock.now();
  const isOpen = (audience: string) =>
    audience !== '*' &&
    (audience === '' ||
      may(viewer, UserPermissions.PrivilegedAccess) ||
      isMemberWith(clubId, viewer.id, JSON.parse(audience)));
  const { open = [], closed = [] } = Object.groupBy(countMeetsOfClub(clubId, now), ({ audience }) =>
    isOpen(audience) ? 'open' : 'closed',
  );
  const others = closed.length
    ? ownMeetsOfClub(
        clubId,
        viewer.id,
        closed.map(({ audience }) => audience),
      ).filter((meet) => maySeeMeet(viewer, meet))
    : [];
  const sum = (field: 'total' | 'past') => open.reduce((total, row) => total + row[field], 0);
  const past = sum('past') + others.filter(({ end_datetime }) => end_datetime < now).length;
  return { active: sum('total') + others.length - past, past };
});

nextMeetOfClub.implement((clubId, viewer) => {
  const now = clock.now();
  const [next] = meetsOfClub(clubId, { min: now })
    .filter((meet) => isOn(meet) && meet.start_datetime >= now && maySeeMeet(viewer, meet))
    .toSorted((a, b) => a.start_datetime - b.start_datetime);
  return next ? { name: next.name, start_datetime: next.start_datetime } : null;
});

const WORDS: Record<MeetParticipantStatus, AttendanceStatus | null> = {
  [Approved]: AttendanceStatus.Joining,
  [Waitlist]: AttendanceStatus.Waitlist,
  [Hold]: AttendanceStatus.Waitlist,
  [Invited]: AttendanceStatus.Invited,
  [Requested]: AttendanceStatus.Requested,
  [Maybe]: AttendanceStatus.Maybe,
  [Declined]: AttendanceStatus.CantGo,
  [Spectator]: null,
};

/** Maps an entry to its attendance status. */
function attendance(entry: Entry, isPast: boolean): AttendanceStatus | null {
  if (isPast && wasAbsent(entry.tags))
    return entry.tags.includes(MeetParticipantTag.NoShow) ? AttendanceStatus.NoShow : AttendanceStatus.CantGo;
  if (entry.is_host) return isPast ? AttendanceStatus.Hosted : AttendanceStatus.Hosting;
  return isPast && entry.status === Approved ? AttendanceStatus.Joined : WORDS[entry.status];
}

meetAttendance.implement((clubId, userId) =>
  meetsOfClub(clubId).flatMap((meet) => {
    const entry = entryOf(meet, userId);
    const status = entry && attendance(entry, isOver(meet));
    if (!status) return [];
    const { name, start_datetime } = meet;
    return [
      {
        start_datetime,
        name,
        context: ActivityContext.Meet,
        meet_id: meet.id,
        status,
        is_cancelled: !isOn(meet),
      },
    ];
  }),
);

playOfClub.implement((clubId, { from, to }) => {
  const played = meetsOfClub(clubId, { min: from, max: to - 1 }).filter(isOn);
  const players = new Map<number, number>();
  let [spots, taken] = [0, 0];
  for (const meet of played) {
    // Nobody signs up for a listing in the app.
    const capacity = meet.type === MeetType.Listing ? 0 : meet.num_players;
    spots += capacity;
    // A spot was taken even if its player didn't come.
    taken += Math.min(meet.participants.filter(({ status }) => status === Approved).length, capacity);
    for (const { reference_id } of peopleOf(meet).filter(hasPlayed))
      players.set(reference_id!, (players.get(reference_id!) ?? 0) + 1);
  }
  return {
    activities: played.length,
    spots,
    taken,
    players: [...players].map(([user_id, value]) => ({ user_id, value })),
  };
});

/** Deleting a club keeps its meets. */
clubDeleted.on((club) => {
  const rows = sql('SELECT meet_id FROM meet_clubs WHERE group_id = ?').all(club.id);
  for (const { id } of meets.all(rows.map((row) => row.meet_id as number)))
    unlinkMeet(id, (meet) => {
      meet.groups = meet.groups.filter(({ groupId }) => groupId !== club.id);
    });
});
