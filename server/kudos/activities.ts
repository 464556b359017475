import {
  KudoReferenceType,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetStatus,
  type Id,
  type Seconds,
  type Uuid,
} from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import { lacksConsent, maySee, meets, peopleOf, type Entry, type Meet } from '../meets/index.ts';

/** A meet or a competition, as far as kudos go. */
export interface Activity {
  type: KudoReferenceType;
  id: Id | Uuid;
  name: string;
  sport_id: Id;
  community_id: Id;
  ends: Seconds;
  /** Who was there and took part. */
  people: readonly Id[];
  maySee(viewer: User): boolean;
}

/** Null unless it is over. */
export const playedCompetition = hook<[id: Uuid], Activity | null>(() => null);

const { Dropper, Excused, NoShow } = MeetParticipantTag;
const AWAY: readonly string[] = [Dropper, Excused, NoShow];

const tookPart = ({ status, is_host, is_coach, is_referee, tags }: Entry) =>
  (status === MeetParticipantStatus.Approved || is_host || is_coach || is_referee) &&
  !tags.some((tag) => AWAY.includes(tag));

export const playedMeet = (meet: Meet): Activity => ({
  type: KudoReferenceType.Meet,
  id: meet.id,
  name: meet.name ?? '',
  sport_id: meet.sport_id,
  community_id: meet.community_id,
  ends: meet.end_datetime,
  // Every list of meets asks for the marks, and only a few of them for the people.
  get people() {
    const came =
      meet.status === MeetStatus.Cancelled
        ? []
        : peopleOf(meet).filter((entry) => tookPart(entry) && !lacksConsent(meet, entry));
    return came.map(({ reference_id }) => reference_id!);
  },
  maySee: (viewer) => maySee(viewer, meet),
});

/** Ids travel as they come, also as texts. */
export function activityOf(type: KudoReferenceType, id: string): Activity | null {
  if (type === KudoReferenceType.Competition) return playedCompetition(id);
  const meet = meets.get(Number(id));
  return meet && playedMeet(meet);
}
