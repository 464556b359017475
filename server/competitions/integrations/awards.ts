import {
  AwardRecipientType,
  AwardSourceType,
  AwardType,
  CompetitionStatus,
  type Uuid,
} from '../../../contract/index.ts';
import {
  awardingCompetition,
  awardsChanged,
  awardsOf,
  saveAward,
  newAward,
  settleAwards,
  type Holders,
  type Recipient,
} from '../../awards/index.ts';
import { users } from '../../core/data/users.ts';
import { pictureAddress } from '../../core/pictures.ts';
import { statLineOfTeam } from '../hooks.ts';
import { isAdminOf, isApproved, isForSingles, maySeeCompetition } from '../people.ts';
import { competitions, members, participants, teams, type Competition, type Participant } from '../stored.ts';
import { publishScopes } from '../live.ts';

const PODIUM = {
  [AwardType.CompetitionFirstPlace]: 'first_team_id',
  [AwardType.CompetitionSecondPlace]: 'second_team_id',
  [AwardType.CompetitionThirdPlace]: 'third_team_id',
  [AwardType.CompetitionCoThirdPlace]: 'co_third_team_id',
} as const;

const isPodiumAward = (type: AwardType): type is keyof typeof PODIUM => type in PODIUM;

/** Uses the bracket's result if there is one, otherwise the standings. */
function winnerOf({ status, results }: Competition, type: AwardType): Recipient | null {
  if (status !== CompetitionStatus.Ended || !isPodiumAward(type)) return null;
  const id = results.at(-1)?.[PODIUM[type]];
  return id ? { recipient_type: AwardRecipientType.CompetitionTeam, recipient_id: id } : null;
}

const nameOf = ({ reference_id, external_reference }: Participant): string | null =>
  (reference_id == null ? external_reference?.name : users.get(reference_id)?.name) ?? null;

function holders(competition: Competition, { recipient_id }: Recipient): Holders | null {
  const id = String(recipient_id);
  const team = teams.get(id);
  const players = team
    ? participants.all(
        members
          .where({ team_id: id })
          .filter(isApproved)
          .map((member) => member.competition_participant_id),
      )
    : participants.all([id]);
  if ((team ?? players[0])?.competition_id !== competition.id) return null;
  const [first] = players;
  const single = team && !isForSingles(competition) ? null : first;
  const image = single ? users.get(single.reference_id ?? 0)?.image_id : team?.image_id;
  return {
    recipient_name: (single ? nameOf(single) : null) ?? team?.name ?? null,
    recipient_image_url: pictureAddress(image ?? null),
    user_ids: players.filter(isApproved).flatMap(({ reference_id }) => reference_id ?? []),
    stat_line: statLineOfTeam(
      competition.id,
      players.map((player) => player.id),
    ),
  };
}

awardingCompetition.implement((id) => {
  const competition = competitions.get(id);
  if (!competition) return null;
  const { name, sport_id, community_id } = competition;
  return {
    name,
    sport_id,
    community_id,
    isAdmin: (viewer) => isAdminOf(competition, viewer),
    maySee: (viewer) => maySeeCompetition(viewer, competition),
    winnerOf: (type) => winnerOf(competition, type),
    holders: (recipient) => holders(competition, recipient),
  };
});

awardsChanged.on((id: Uuid) => {
  if (competitions.get(id)) publishScopes(id);
});

/** Awards the podium trophies when the competition ends, and revokes them if it is reopened. */
export function grantPodiumAwards(competition: Competition): void {
  const held = new Set(awardsOf(competition.id).map(({ type }) => type));
  const { id, sport_id, community_id } = competition;
  for (const type of Object.keys(PODIUM).map(Number) as AwardType[])
    if (!held.has(type) && winnerOf(competition, type))
      saveAward(
        newAward({ type, source_type: AwardSourceType.System, competition_id: id, community_id, sport_id }),
      );
  settleAwards(id);
}
