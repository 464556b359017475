import { CompetitionTeamContextType, type MeetParticipantTeam } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import { changedFields, generateUUID } from '~/common/utilities';
import type { Wire } from '~/stores/base';
import { type Meet, MeetMatch, MeetMatchTeam } from '~/stores/meets';
import { isChosen, memberIdsOf, type Side } from '../sides';

/** A copy of the meet's match, or a new match with one empty set. */
export function matchDraft(meet: Meet, stored?: MeetMatch): MeetMatch {
  const emptySet = { id: generateUUID(), created_at: getCurrentTimestamp() };
  return new MeetMatch(meet.states, stored?.toJSON() ?? { meet_id: meet.id, scores: [emptySet] });
}

const sideRecord = (side: Side) =>
  side && isChosen(side)
    ? {
        id: side.id,
        context_type: side.contextType,
        context_id: side.contextId,
        members: memberIdsOf(side).map((id) => ({ meet_participant_id: id })),
      }
    : null;

const editedValues = ({ round, sublocationIdx, team1, team2 }: MeetMatch) => ({
  round,
  sublocation_idx: sublocationIdx,
  team_1: sideRecord(team1),
  team_2: sideRecord(team2),
});

/**
 * What is sent for a draft: a new match, or only what was changed since `before`, as somebody may be entering the result.
 * A match that loses a side also loses its points.
 */
export function outgoingMatch(meet: Meet, draft: MeetMatch, before?: MeetMatch): Wire {
  const stored = meet.matches.find(({ id }) => id === draft.id);
  if (!stored || !before) return { ...draft.toJSON(), ...editedValues(draft) };
  const { id } = draft;
  const changes = changedFields(editedValues(draft), editedValues(before));
  if (changes.team_1 !== null && changes.team_2 !== null) return { id, ...changes };
  const scores = stored.scores
    .slice(0, 1)
    .map((set) => ({ id: set.id, team1_score: null, team2_score: null }));
  return { id, ...changes, scores };
}

export const teamSide = ({ states }: Meet, teamId: MeetParticipantTeam | null): MeetMatchTeam =>
  new MeetMatchTeam(
    states,
    teamId && { context_type: CompetitionTeamContextType.MeetTeam, context_id: teamId },
  );

export function playersSide({ states }: Meet, ids: readonly number[]): MeetMatchTeam {
  const members = ids.map((id) => ({ meet_participant_id: id }));
  return new MeetMatchTeam(
    states,
    ids.length ? { context_type: CompetitionTeamContextType.MeetCustom, members } : null,
  );
}
