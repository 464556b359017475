import { CompetitionTeamContextType, type MeetParticipantTeam } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import { generateUUID } from '~/common/utilities';
import { type Meet, MeetMatch, MeetMatchTeam } from '~/stores/meets';
import { isChosen, sidesOf } from '../sides';

/** A copy of the meet's match, or a new match with one empty set. */
export function matchDraft(meet: Meet, stored?: MeetMatch): MeetMatch {
  const emptySet = { id: generateUUID(), created_at: getCurrentTimestamp() };
  return new MeetMatch(meet.states, stored?.toJSON() ?? { meet_id: meet.id, scores: [emptySet] });
}

/** What is sent for a draft, which itself stays on screen unchanged. */
export function outgoingMatch(meet: Meet, draft: MeetMatch): MeetMatch {
  // The editor doesn't change the result, and somebody may have entered one since it opened.
  const { scores, status } = (meet.matches.find(({ id }) => id === draft.id) ?? draft).toJSON();
  const match = new MeetMatch(meet.states, { ...draft.toJSON(), scores, status });
  if (sidesOf(match).every(isChosen)) return match;
  match.scores = match.scores
    .slice(0, 1)
    .map((set) => Object.assign(set, { team1Score: null, team2Score: null }));
  if (!isChosen(match.team1)) match.team1 = null;
  if (!isChosen(match.team2)) match.team2 = null;
  return match;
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
