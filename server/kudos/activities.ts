import {
  KudoReferenceType,
  MeetParticipantStatus,
  MeetStatus,
  wasAbsent,
  type Id,
  type KudosRole,
  type Seconds,
  type Uuid,
} from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import { entryOf, isIn, maySeeMeet, meets, peopleOf, type Meet } from '../meets/index.ts';

/** The meet or competition data that kudos need. */
export interface Activity {
  type: KudoReferenceType;
  id: Id | Uuid;
  name: string;
  sport_id: Id;
  community_id: Id;
  ends: Seconds;
  /** The users who took part. */
  people: readonly Id[];
  /** How one of them took part. */
  roleOf(userId: Id): KudosRole;
  maySee(viewer: User): boolean;
}

/** Null unless the competition has ended. */
export const playedCompetition = hook<[id: Uuid], Activity | null>(() => null);

export const playedMeet = (meet: Meet): Activity => ({
  type: KudoReferenceType.Meet,
  id: meet.id,
  name: meet.name ?? '',
  sport_id: meet.sport_id,
  community_id: meet.community_id,
  ends: meet.end_datetime,
  // A lazy getter: every meet list needs the kudos flags, but rarely the participants.
  get people() {
    const came =
      meet.status === MeetStatus.Cancelled
        ? []
        : peopleOf(meet).filter((entry) => isIn(entry) && !wasAbsent(entry.tags));
    return came.map(({ reference_id }) => reference_id!);
  },
  roleOf(userId) {
    const entry = entryOf(meet, userId);
    return { isPlayer: entry?.status === MeetParticipantStatus.Approved, isHost: entry?.is_host ?? false };
  },
  maySee: (viewer) => maySeeMeet(viewer, meet),
});

/** The id is a string even for a meet, whose ids are numeric. */
export function activityOf(type: KudoReferenceType, id: string): Activity | null {
  if (type === KudoReferenceType.Competition) return playedCompetition(id);
  const meet = meets.get(Number(id));
  return meet && playedMeet(meet);
}
