import { type MeetParticipantTeam, PlayerGender } from 'contract';
import { skillValueOf } from '../skill';

const { Female, Male } = PlayerGender;

export interface PlayerInput {
  id: number;
  /** The team that the player is forced into. */
  teamId: MeetParticipantTeam | null;
  gender: string | null;
  /** The key of a sport level. */
  skill: string | null;
  position: number | null;
}

export interface DealtPlayer extends PlayerInput {
  skillValue: number;
  /** -1 for a man, 1 for a woman. A player without a gender counts as the majority does. */
  genderValue: number;
}

export interface DealtTeam {
  teamId: MeetParticipantTeam;
  players: DealtPlayer[];
}

export interface BalanceOptions {
  teamIds: readonly MeetParticipantTeam[];
  balanceGender: boolean;
  balanceSkill: boolean;
  balancePositions: boolean;
}

const playerCount = ({ players }: DealtTeam) => players.length;
export const totalSkill = ({ players }: DealtTeam) => players.reduce((sum, each) => sum + each.skillValue, 0);
const genderRatio = ({ players }: DealtTeam) => players.reduce((sum, each) => sum + each.genderValue, 0);
const genderValueOf = (gender: string | null) => (gender === Female ? 1 : gender === Male ? -1 : 0);

const ascending = <Item>(items: readonly Item[], keyOf: (item: Item) => number) =>
  items.toSorted((a, b) => keyOf(a) - keyOf(b));

function getMajorGender(players: readonly PlayerInput[]): string | null {
  const values = players.map(({ gender }) => genderValueOf(gender));
  if (!values.some(Boolean)) return null;
  return values.reduce<number>((sum, value) => sum + value, 0) < 0 ? Male : Female;
}

/** The strongest first; when positions are balanced, those who have one before all others. */
function prepPlayers(players: readonly PlayerInput[], { balancePositions }: BalanceOptions): DealtPlayer[] {
  const majority = getMajorGender(players);
  const valued = players.map((player) => ({
    ...player,
    skillValue: skillValueOf(player.skill),
    genderValue: genderValueOf(player.gender ?? majority),
  }));
  const bySkill = ascending(valued, ({ skillValue }) => -skillValue);
  return balancePositions ? ascending(bySkill, ({ position }) => Number(position === null)) : bySkill;
}

/** The teams with room, or for a player with a position those that still lack it. */
function candidatesFor(
  { position }: DealtPlayer,
  teams: readonly DealtTeam[],
  baseSize: number,
  { balancePositions }: BalanceOptions,
): DealtTeam[] {
  const below = (size: number) => teams.filter((team) => playerCount(team) < size);
  const withRoom = below(baseSize).length ? below(baseSize) : below(baseSize + 1);
  if (!balancePositions || position === null) return withRoom;
  const lacking = teams.filter(({ players }) => players.every((each) => each.position !== position));
  return lacking.length ? lacking : ascending(withRoom, playerCount);
}

/** The sorts are stable, so each one breaks the ties of the next. */
function bestTeam(
  { gender }: DealtPlayer,
  candidates: DealtTeam[],
  { balanceGender, balanceSkill }: BalanceOptions,
): DealtTeam {
  let teams = candidates;
  if (balanceGender) teams = ascending(teams, (team) => genderRatio(team) * genderValueOf(gender));
  if (balanceSkill) teams = ascending(teams, totalSkill);
  if (!balanceGender && !balanceSkill) teams = ascending(teams, playerCount);
  return teams[0]!;
}

/** Deals the players into even teams at random. Forced players stay where they are and only count. */
export function generate(
  players: readonly PlayerInput[],
  options: BalanceOptions,
  random = Math.random,
): DealtTeam[] {
  let pool = prepPlayers(players, options);
  const teams = options.teamIds.map((teamId) => ({
    teamId,
    players: pool.filter((each) => each.teamId === teamId),
  }));
  const baseSize = Math.floor(players.length / teams.length);
  let lastGender: string | null = null;
  while (pool.length) {
    const alternating = options.balanceGender ? pool.filter(({ gender }) => gender !== lastGender) : [];
    const candidates: DealtPlayer[] = alternating.length ? alternating : pool;
    // Picking among the stronger half leaves the weaker players for evening out the totals.
    const player = candidates[Math.floor(Math.ceil(candidates.length / 2) * random())]!;
    pool = pool.filter((each) => each !== player);
    if (player.teamId) continue;
    bestTeam(player, candidatesFor(player, teams, baseSize, options), options).players.push(player);
    lastGender = player.gender;
  }
  return teams.map((team) => ({
    ...team,
    players: ascending(team.players, ({ position }) => -(position ?? 0)),
  }));
}
