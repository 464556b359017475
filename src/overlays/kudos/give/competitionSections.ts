import { CompetitionResultType, CompetitionTeamStatus, kudosFor } from 'contract';
import i18n from '~/common/i18n';
import { type Competition, CompetitionDrawFormat, type CompetitionTeam } from '~/stores/competitions';
import type { Candidate } from './KudosDraft';

const { Pending, Withdrawn } = CompetitionTeamStatus;

export type PodiumPlace = 1 | 2 | 3;

export interface TeamSection {
  key: string;
  title: string;
  teams: readonly CompetitionTeam[];
}

/** By team id. Only brackets have a podium, and both losing semi-finalists share third place. */
export function podiumPlaces({ results }: Competition): Map<string | null, PodiumPlace> {
  const places = new Map<string | null, PodiumPlace>();
  for (const result of results) {
    if (result.type !== CompetitionResultType.Bracket) continue;
    places.set(result.firstTeamId, 1).set(result.secondTeamId, 2);
    for (const id of [result.thirdTeamId, result.coThirdTeamId, result.fourthTeamId]) places.set(id, 3);
  }
  return places;
}

/** The user's team, then the other confirmed teams, by pool where there are pools and with the podium first. */
export function teamSections(competition: Competition): TeamSection[] {
  const { confirmedTeams, drawFormatData, isSinglePlayer, userTeam } = competition;
  const places = podiumPlaces(competition);
  const byPlace = (teams: CompetitionTeam[]) =>
    teams.toSorted((a, b) => (places.get(a.id) ?? 4) - (places.get(b.id) ?? 4));
  const others = confirmedTeams.filter(({ id }) => id !== userTeam?.id);
  const sections: TeamSection[] = [];
  // Organizers give kudos also if their own team did not play.
  if (userTeam && userTeam.status !== Pending && userTeam.status !== Withdrawn && !isSinglePlayer)
    sections.push({
      key: 'your_team',
      title: i18n.s('CompetitionDetailParticipantsComponent:your_team'),
      teams: [userTeam],
    });
  if (drawFormatData.value === CompetitionDrawFormat.PoolPlay) {
    for (const pool of new Set(others.map(({ group }) => group))) {
      if (!pool) continue;
      const title = `${i18n.s('CompetitionDetailParticipantsComponent:pool')} ${pool}`;
      sections.push({ key: pool, title, teams: byPlace(others.filter(({ group }) => group === pool)) });
    }
  } else if (others.length) {
    const title = isSinglePlayer ? '' : i18n.s('CompetitionDetailOverlay:other_teams');
    sections.push({ key: 'other_teams', title, teams: byPlace(others) });
  }
  return sections;
}

/** The approved members of these teams who have an account, in the competition's order. */
export function teamCandidates(
  competition: Competition,
  teams: readonly CompetitionTeam[],
  excluded: ReadonlySet<number | null>,
): Candidate[] {
  const members = new Set(
    teams.flatMap(({ id }) => competition.getApprovedMembers(id).map((member) => member.participant)),
  );
  // Nobody hosts a competition in the way that a meet is hosted.
  const dimensions = kudosFor(competition.sport?.kudo_dimensions ?? [], { isPlayer: true, isHost: false });
  return competition.participants
    .filter(
      (entry) => members.has(entry) && entry.isUser && entry.referenceId && !excluded.has(entry.referenceId),
    )
    .map(({ referenceId }) => ({ userId: referenceId!, dimensions }));
}
