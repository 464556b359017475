import { isGuest, isLinked, ownName } from '~/components/participants/participantDetails';
import { compareNames } from '~/common/utilities';
import type { Competition } from '~/stores/competitions';
import type { Meet } from '~/stores/meets';

export interface PlayerRow {
  participantId: string | number;
  name: string;
  /** For a guest, whoever brings them. */
  userId: number | null;
  /** A guest or a reserved spot without a user, which can have no rating. */
  isReserve: boolean;
  isPlusOne?: boolean;
  sourceName?: string;
}

/** Rows without a name come last. */
const byName = (a: PlayerRow, b: PlayerRow) =>
  Number(!a.name) - Number(!b.name) || compareNames(a.name, b.name);

export const meetRows = (meet: Meet): PlayerRow[] =>
  meet.approvedParticipants
    .map((entry) => ({
      participantId: entry.id,
      name: ownName(entry),
      userId: entry.referenceId,
      isReserve: !isLinked(entry),
      isPlusOne: isGuest(entry),
      sourceName: entry.reference?.name,
    }))
    .toSorted(byName);

/** Everybody who plays in some team, whichever other teams they have declined. */
export function competitionRows({ participants, teamMembers }: Competition): PlayerRow[] {
  const playing = new Set(
    teamMembers.filter((member) => member.isApproved).map((member) => member.competitionParticipantId),
  );
  return participants
    .filter(({ id }) => playing.has(id))
    .map(({ id, name, referenceId }) => ({
      participantId: id,
      name: name ?? '',
      userId: referenceId,
      isReserve: referenceId === null,
    }))
    .toSorted(byName);
}
