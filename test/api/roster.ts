import {
  CompetitionParticipantReferenceType as Reference,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionParticipantType,
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus,
} from '../../contract/index.ts';
import { createCompetition, loadCompetition, playMatches } from './competitions';
import type { ApiUser } from './user';

export const CAST = ['marcus', 'ida', 'omar', 'linh', 'hanh', 'sofia'] as const;
export type Cast = Record<(typeof CAST)[number], ApiUser>;

export const signInCast = async (as: (who: string) => Promise<ApiUser>): Promise<Cast> =>
  Object.fromEntries(await Promise.all(CAST.map(async (who) => [who, await as(who)])));

export interface RosterOptions {
  isSingles?: boolean;
  state?: 'open' | 'locked' | 'started' | 'played' | 'canceled';
  /** Of Ida's team; confirmed by default. */
  teamStatus?: CompetitionTeamStatus;
  /** Whether Ida's team is marked as paid. */
  isPaid?: boolean;
  /** Further organisers, who keep their other position. */
  admins?: readonly (keyof Cast)[];
  format?: Record<string, unknown>;
  fields?: Record<string, unknown>;
}

/**
 * A competition with somebody in every position. Marcus is its only organiser, and Sofia has asked to watch.
 * - Teams: Ida captains "Team 1" with Omar and the reserved spot "Guest"; Linh has asked to join it, and it has
 *   invited the free agent Hạnh. Two more teams are empty.
 * - Singles: Ida, Omar and "Guest" play.
 */
export async function createRoster(cast: Cast, options: RosterOptions = {}) {
  const { marcus, ida, omar, linh, hanh, sofia } = cast;
  const { isSingles, state = 'open', teamStatus = CompetitionTeamStatus.Confirmed, format } = options;
  const singles = { participant_type: CompetitionParticipantType.SinglePlayer, participant_max_size: 1 };
  const competition = await createCompetition(marcus, {
    teams: 3,
    players: isSingles ? [[ida], [omar]] : [[ida, omar]],
    format,
    fields: { auto_approve_spectators: false, ...(isSingles && singles), ...options.fields },
  });
  const { path, teams } = competition;
  const team = `${path}/teams/${teams[0]!.id}`;
  const enter = (who: ApiUser, role: Role) =>
    who.send('POST', `${path}/participants`, { role, status: Status.Approved });
  const addMember = (by: ApiUser, to: string, member: object) =>
    by.send('POST', `${to}/members`, { members: [member] });

  const spot = await marcus.send('POST', `${path}/participants`, {
    reference_type: Reference.Reserved,
    external_reference: { name: 'Guest' },
  });
  const spotsTeam = isSingles ? `${path}/teams/${teams[2]!.id}` : team;
  await addMember(marcus, spotsTeam, { competition_participant_id: spot.id, status: Status.Approved });
  await enter(sofia, Role.Spectator);
  if (!isSingles) {
    await addMember(linh, team, { player_id: linh.id, status: Status.Requested });
    const agent = await enter(hanh, Role.FreeAgent);
    await addMember(ida, team, { competition_participant_id: agent.id, status: Status.Invited });
  }

  for (const who of options.admins ?? []) {
    const { participants } = await loadCompetition(marcus, competition.id);
    const { id } = participants.find(({ reference_id }) => reference_id === cast[who].id)!;
    await marcus.send('PUT', `${path}/participants/${id}`, { is_admin: true, status: Status.Approved });
  }

  const is_paid = options.isPaid ? CompetitionTeamIsPaid.Paid : undefined;
  await marcus.send('PUT', team, { status: teamStatus, is_paid });
  if (state === 'locked') await marcus.send('PUT', `${path}/lock_registration`, { lock_registration: true });
  if (state === 'started' || state === 'played')
    await marcus.send('PUT', `${path}/status`, { status: CompetitionStatus.Started });
  if (state === 'canceled')
    await marcus.send('PUT', `${path}/status`, { status: CompetitionStatus.Cancelled });
  if (state === 'played') await playMatches(marcus, competition.id);
  return { ...competition, teamId: teams[0]!.id, spotId: spot.id as string };
}
