import { randomUUID } from 'node:crypto';
import {
  CompetitionMediaType,
  CompetitionParticipantReferenceType,
  CompetitionParticipantStatus,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamStatus,
  MediaContext,
  type CompetitionParticipantRecord,
  type CompetitionTeamRecord,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { game } from '../../groups/seed/pictures.ts';
import { media } from '../../media/index.ts';
import { HOUR } from '../../meets/seed/gathering.ts';
import type { Person, World } from '../../world/World.ts';
import { participantOf } from '../people.ts';
import { competitions, matchesOf, teamsOf, type Competition, type Team } from '../stored.ts';

const { Approved } = CompetitionParticipantStatus;

export const contestOf = (world: World, key: string): Competition =>
  competitions.get(world.recall<Uuid>(`competition ${key}`))!;

export const pathOf = (world: World, key: string) => `/competitions/${contestOf(world, key).id}`;

export const teamOf = (world: World, key: string, name: string): Team =>
  teamsOf(contestOf(world, key).id).find((team) => team.name === name)!;

export const entryOf = (world: World, key: string, person: Person): Uuid =>
  participantOf(contestOf(world, key).id, person.id)!.id;

interface Plan {
  key: string;
  by: Person;
  at: number;
  /** As the editor sends it. */
  about: { name: string; sport_id: number; start_datetime: number } & Record<string, unknown>;
  format?: object;
  /** The court names. */
  courts?: string[];
  isDraft?: boolean;
}

/** Creates a competition, sets its format, and opens it unless it is a draft. */
export function announce(world: World, { key, by, at, about, format, courts, isDraft }: Plan): void {
  world.at(at, async () => {
    const { id } = await world.as(by).post<{ id: Uuid }>('/competitions', about);
    world.remember(`competition ${key}`, id);
    const path = `/competitions/${id}`;
    if (format) await world.as(by).put(`${path}/matches/format`, format);
    if (courts) await world.as(by).put(`${path}/theme`, { sublocation_labels: courts });
    if (!isDraft) await world.as(by).put(`${path}/status`, { status: CompetitionStatus.Open });
  });
}

/** Adds a picture that is rendered on first request. */
export async function addPicture(
  world: World,
  key: string,
  by: Person,
  type: CompetitionMediaType,
  slot?: number,
): Promise<void> {
  const { id: context_id, sport_id } = contestOf(world, key);
  const id = randomUUID();
  game(id, `${sport_id} ${key} ${contestOf(world, key).media.length}`);
  const file = { type: 'image/jpeg', size: 90_000, context: MediaContext.Competition, context_id };
  media.add({ id, created_by: by.id, created_at: clock.now(), ...file });
  await world.as(by).put(`/competitions/${context_id}/media/${id}`, { type, sort_order: slot });
}

export async function addStaff(
  world: World,
  key: string,
  admin: Person,
  person: Person,
  role: { is_admin: true } | { is_referee: true },
): Promise<void> {
  const path = `${pathOf(world, key)}/participants`;
  await world.as(person).post(path, {});
  await world.as(admin).put(`${path}/${entryOf(world, key, person)}`, role);
}

/** Reserves a spot for someone without an account, optionally in the named team. */
export async function reserveSpot(
  world: World,
  key: string,
  admin: Person,
  guest: { name: string; gender: 'F' | 'M' },
  team?: string,
): Promise<Uuid> {
  const path = pathOf(world, key);
  const { id } = await world.as(admin).post<CompetitionParticipantRecord>(`${path}/participants`, {
    reference_type: CompetitionParticipantReferenceType.Reserved,
    external_reference: JSON.stringify(guest),
  });
  const members = [{ competitionParticipantId: id, status: Approved }];
  if (team) await world.as(admin).post(`${path}/teams/${teamOf(world, key, team).id}/members`, { members });
  return id;
}

/** Gives the pool matches their courts, a round every half hour from the start. */
export async function schedulePools(world: World, key: string, admin: Person): Promise<void> {
  const { id, start_datetime: begins } = contestOf(world, key);
  const drawn = matchesOf(id).filter(({ stage }) => stage === CompetitionStage.Regular);
  // With four teams in each of two pools, four matches are played at once; with three teams, two.
  const courts = drawn.length / 3;
  for (const [index, match] of drawn.entries()) {
    const start_datetime = begins! + Math.floor(index / courts) * (HOUR / 2);
    await world
      .as(admin)
      .put(`/competitions/${id}/matches/${match.id}`, { start_datetime, sublocation_idx: index % courts });
  }
}

export interface Entrants {
  name: string;
  /** The first one is the captain. */
  players: readonly Person[];
  pool?: string;
  /** Still to be confirmed by the organiser. */
  isPending?: boolean;
}

/** Every few hours a team signs up, invites its players, and is confirmed. */
export function enter(
  world: World,
  key: string,
  admin: Person,
  all: readonly Entrants[],
  from: number,
  pause = 3 * HOUR,
): void {
  for (const [turn, { name, players, pool, isPending }] of all.entries())
    world.at(from + turn * pause, async () => {
      const { id } = contestOf(world, key);
      const path = `/competitions/${id}/teams`;
      const [captain, ...mates] = players as [Person, ...Person[]];
      const team = await world.as(captain).post<CompetitionTeamRecord>(path, {
        name,
        members: mates.map((mate) => ({ player_id: mate.id, status: Approved })),
      });
      for (const mate of mates)
        await world
          .as(mate)
          .put(`${path}/${team.id}/members/${entryOf(world, key, mate)}`, { status: Approved });
      if (!isPending)
        await world
          .as(admin)
          .put(`${path}/${team.id}`, { status: CompetitionTeamStatus.Confirmed, group: pool ?? null });
    });
}

/** Splits the people into named teams of this size. */
export const sidesOf = (names: readonly string[], people: readonly Person[], size: number): Entrants[] =>
  names.map((name, index) => ({ name, players: people.slice(index * size, (index + 1) * size) }));

/** Assigns the teams to the pools in turn. */
export const inPools = (all: readonly Entrants[], pools: string): Entrants[] =>
  all.map((entrants, index) => ({ ...entrants, pool: pools[index % pools.length]! }));
