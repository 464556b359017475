import i18n from '~/common/i18n';
import type { SideNumber } from '~/components/competitions/matchRoles';
import stores from '~/stores';
import {
  type Competition,
  type CompetitionMatch,
  type CompetitionParticipant,
  CompetitionScore,
} from '~/stores/competitions';
import { perList } from '~/stores/competitions/perList';

/** Line-ups name people by `snowflakeParticipantId`. */
export type LineUp = readonly string[];

/** Only teams in racquet sports choose who plays each set. */
export const hasLineUps = (competition: Competition) =>
  competition.isRacquetSport && !competition.isSinglePlayer;

export const savedLineUp = (set: CompetitionScore, side: SideNumber): LineUp =>
  set.participants
    .filter(({ teamNumber }) => teamNumber === side)
    .map((entry) => entry.competitionParticipantId);

const indexesById = perList(
  (participants: readonly CompetitionParticipant[]) =>
    new Map<string, number>(
      participants.map((participant, index) => [participant.rawValue('competition_participant_id'), index]),
    ),
);

/** In the order of the competition's participant list. Unknown ids are left out. */
export function participantsIn({ participants }: Competition, lineUp: LineUp): CompetitionParticipant[] {
  const indexes = indexesById(participants);
  return lineUp
    .flatMap((id) => indexes.get(id) ?? [])
    .toSorted((a, b) => a - b)
    .map((index) => participants[index]!);
}

export const lineUpOf = (competition: Competition, set: CompetitionScore, side: SideNumber) =>
  participantsIn(competition, savedLineUp(set, side));

/** A side that is not given stays as it is. */
export async function saveLineUps(
  set: CompetitionScore,
  changed: Partial<Record<SideNumber, LineUp>>,
): Promise<boolean> {
  const sides = ([1, 2] as const).filter((side) => changed[side]);
  const participants = sides.flatMap((side) =>
    changed[side]!.map((id) => ({ competition_participant_id: id, team_number: side })),
  );
  const { isSuccess, body } = await stores.services.competitions.score.updateScoreParticipants(
    set.id,
    new CompetitionScore(stores.states, { participants }),
    sides,
  );
  if (isSuccess && body) set.parseJson({ participants: body.participants });
  return isSuccess;
}

/** Asks first. `onCleared` runs only when every set was cleared. */
export function askToClearLineUps(
  sets: readonly CompetitionScore[],
  body: string,
  onCleared?: () => void,
): void {
  const { ui } = stores.services.app;
  ui.confirm({
    body,
    no: i18n.s('common:dismiss'),
    yes: i18n.s('matches:clear'),
    async onConfirm() {
      const saved = await Promise.all(sets.map((set) => saveLineUps(set, { 1: [], 2: [] })));
      if (saved.includes(false)) return;
      onCleared?.();
      ui.indicate(i18n.s('matches:cleared'));
    },
  });
}

export const openLineUps = ({ competitionId, id }: CompetitionMatch, side: SideNumber = 1) =>
  void stores.services.navigation.post(
    `/overlays/competitions/match-assign-players/${competitionId!}/${id}/${side}`,
  );
