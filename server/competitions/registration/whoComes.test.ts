/** Whoever signs up, leaves or is moved: everybody who is expected comes, and everybody who comes is expected. */
import {
  CompetitionDrawFormatType as Format,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionParticipantType as Type,
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus as TeamStatus,
  UserPermissions,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notices } from '../../core/live/notify.ts';
import { startServer, type Client } from '../../testing.ts';
import { dice, FRIDAY, pass } from '../../toldTable.ts';
import { load, newCompetition, type Whole } from '../testing.ts';

const STEPS = 60;
/** To try more competitions: `ROUNDS=100 npx jest whoComes`. To repeat one: `SEED=17 ROUNDS=1`. */
const ROUNDS = Number(process.env.ROUNDS ?? 4);
const FIRST = Number(process.env.SEED ?? 1);

const KINDS = {
  'league for pairs': [Type.Team, Format.SingleRoundRobin],
  'cup for singles': [Type.SinglePlayer, Format.SingleElimination],
} as const;

const { Approved, Invited, Requested } = Status;
const { Confirmed, Pending, Withdrawn } = TeamStatus;
const { Paid } = CompetitionTeamIsPaid;
const LEAVES = 'leaves the competition';
const LEAVES_TEAM = 'leaves the team';
const CLOSES = 'closes their account';

/** The competition with what the steps and rules ask about it. */
function viewOf(cup: Whole) {
  const entryOf = ({ id }: Client) => cup.participants.find((each) => each.reference_id === id);
  const membersOf = (teamId: string, status: Status = Approved) =>
    cup.team_members.filter((each) => each.team_id === teamId && each.status === status);
  const membershipsOf = (who: Client) =>
    cup.team_members.filter((each) => each.competition_participant_id === entryOf(who)?.id);
  const teamOf = (who: Client) => {
    const member = membershipsOf(who).find(({ status }) => status === Approved);
    return cup.teams.find(({ id }) => id === member?.team_id);
  };
  const isUser = (id: string) => cup.participants.some((each) => each.id === id && each.reference_id != null);
  const usersIn = (teamId: string) =>
    membersOf(teamId).filter((each) => isUser(each.competition_participant_id));
  const isOpen = cup.status === CompetitionStatus.Open;
  return { ...cup, entryOf, isOpen, membersOf, membershipsOf, teamOf, usersIn };
}

interface Scene {
  cup: ReturnType<typeof viewOf>;
  isForPairs: boolean;
  organizer: Client;
  /** Who does the step, or whom the organizer has in mind. */
  who: Client;
  path: string;
  pick: <T>(list: readonly T[]) => T | undefined;
}
type News = ReadonlyMap<number, readonly { title: string }[]>;
type Step = [name: string, weight: number, act: (scene: Scene) => unknown];
/** What the app offers players. */
const OWN_STEPS: Step[] = [
  [
    'signs up',
    8,
    async ({ cup, who, path, isForPairs }) => {
      if (cup.teamOf(who) || !(cup.isOpen || cup.entryOf(who)?.status === Invited)) return;
      if (isForPairs) return cup.isOpen && who.post(`${path}/teams`, { name: `${who.id}`, members: [] });
      const wish = { role: Role.Player, status: Approved };
      const { status, body } = await who.post(`${path}/participants`, wish);
      const members = [{ competitionParticipantId: body.id, status: Approved }];
      return status === 200 && who.post(`${path}/teams`, { name: `${who.id}`, members });
    },
  ],
  [
    'asks to join a team',
    8,
    ({ cup, who, path, isForPairs, pick }) => {
      const open = cup.teams.filter(({ id, status }) => status !== Withdrawn && cup.membersOf(id).length < 2);
      const team = pick(open);
      if (!isForPairs || !cup.isOpen || !team || cup.membershipsOf(who).length) return;
      return who.post(`${path}/teams/${team.id}/members`, { members: [{ player_id: who.id }] });
    },
  ],
  [
    LEAVES,
    3,
    ({ cup, who, path }) => cup.teamOf(who) && who.del(`${path}/participants/${cup.entryOf(who)!.id}`),
  ],
  [
    LEAVES_TEAM,
    3,
    ({ cup, who, path }) =>
      cup.teamOf(who) && who.del(`${path}/teams/${cup.teamOf(who)!.id}/members/${cup.entryOf(who)!.id}`),
  ],
  [
    'reserves a spot in the team',
    3,
    async ({ cup, who, path, isForPairs }) => {
      const team = cup.teamOf(who);
      if (!isForPairs || !cup.isOpen || !team) return;
      const { body } = await who.post(`${path}/participants`, { reference_type: 2 });
      const members = [{ competitionParticipantId: body.id, status: Approved }];
      return who.post(`${path}/teams/${team.id}/members`, { members });
    },
  ],
  [
    'becomes a free agent or a spectator',
    3,
    ({ cup, who, path, pick }) =>
      cup.teamOf(who) &&
      who.put(`${path}/participants/${cup.entryOf(who)!.id}`, {
        role: pick([Role.FreeAgent, Role.Spectator]),
      }),
  ],
  [
    'withdraws the team, or brings it back',
    3,
    ({ cup, who, path }) => {
      const team = cup.teamOf(who);
      const status = team?.status === Withdrawn ? Pending : Withdrawn;
      return team && who.put(`${path}/teams/${team.id}`, { status });
    },
  ],
  [CLOSES, 0.2, ({ who }) => who.del(`/users/${who.id}`)],
];

const ORGANIZERS_STEPS: Step[] = [
  [
    'reserves a team',
    2,
    ({ cup, organizer, path, isForPairs }) =>
      isForPairs && cup.isOpen && organizer.post(`${path}/teams`, { name: 'Reserved', members: [] }),
  ],
  [
    'enters a guest, who then signs up',
    1,
    async ({ cup, who, organizer, path }) => {
      if (!cup.isOpen || cup.entryOf(who)) return;
      const { body } = await organizer.post(`${path}/participants`, { reference_type: 2 });
      const members = [{ competitionParticipantId: body.id, status: Approved }];
      await organizer.post(`${path}/teams`, { name: 'Guest', members });
      await organizer.put(`${path}/participants/${body.id}/swap`, { user_id: who.id });
    },
  ],
  [
    'invites somebody',
    2,
    ({ cup, who, organizer, path }) =>
      !cup.entryOf(who) && organizer.post(`${path}/participants`, { reference_id: who.id, status: Invited }),
  ],
  [
    'lets somebody into a team',
    8,
    ({ cup, organizer, path, pick }) => {
      const asking = pick(cup.team_members.filter(({ status }) => status === Requested));
      const member = `${path}/teams/${asking?.team_id}/members/${asking?.competition_participant_id}`;
      return asking && organizer.put(member, { status: Approved });
    },
  ],
  [
    'replaces everybody on a team',
    3,
    async ({ cup, who, organizer, path, isForPairs, pick }) => {
      const team = pick(cup.teams.filter(({ status }) => status === Confirmed));
      if (!isForPairs || !cup.isOpen || !team || cup.teamOf(who)) return;
      const members = `${path}/teams/${team.id}/members`;
      for (const each of cup.membersOf(team.id))
        await organizer.del(`${members}/${each.competition_participant_id}`);
      await organizer.post(members, { members: [{ player_id: who.id, status: Approved }] });
    },
  ],
  [
    'confirms a team',
    8,
    ({ cup, organizer, path, pick }) => {
      const team = pick(cup.teams.filter(({ status }) => status === Pending));
      return team && organizer.put(`${path}/teams/${team.id}`, { status: Confirmed });
    },
  ],
  [
    'notes that a team has paid',
    2,
    ({ cup, organizer, path, pick }) => {
      const team = pick(cup.teams);
      return team && organizer.put(`${path}/teams/${team.id}`, { is_paid: Paid });
    },
  ],
  [
    'marks somebody as not eligible',
    1,
    ({ cup, who, organizer, path }) =>
      cup.teamOf(who) &&
      organizer.put(`${path}/participants/${cup.entryOf(who)!.id}`, { is_eligible: false }),
  ],
  [
    'moves a player to the spectators',
    2,
    ({ cup, who, organizer, path, isForPairs }) =>
      cup.teamOf(who) &&
      (cup.isOpen || isForPairs) &&
      organizer.put(`${path}/participants/${cup.entryOf(who)!.id}`, { role: Role.Spectator }),
  ],
  [
    'starts',
    0.5,
    ({ organizer, path }) => organizer.put(`${path}/status`, { status: CompetitionStatus.Started }),
  ],
];
const BAG = [...OWN_STEPS, ...ORGANIZERS_STEPS].flatMap((step) => Array<Step>(10 * step[1]).fill(step));

/** What a step has done wrong. `heard` is what people have read since. */
function faultsOf(step: Step, before: Scene['cup'], { cup, who }: Scene, heard: News): string[] {
  const isGone = [LEAVES, LEAVES_TEAM, CLOSES].includes(step[0]);
  const faults = cup.teams.map(({ id, name, status }) => {
    const [players, former] = [cup.membersOf(id), before.membersOf(id)];
    const earlier = before.teams.find((each) => each.id === id)?.status;
    const users = cup.usersIn(id);
    // Organizers who leave a reserved spot behind know who comes.
    const isLeftToGuests = OWN_STEPS.includes(step) && cup.isOpen && before.usersIn(id).length > users.length;
    const isLeft = former.length > 0 && !(isLeftToGuests ? users : players).length;
    const isAsked = cup.membersOf(id, Requested).length > before.membersOf(id, Requested).length;
    return [
      isLeft && status === Confirmed && `${name} is expected, but nobody is left`,
      users.length > 0 && !users.some((each) => each.is_captain) && `nobody can speak for ${name}`,
      isAsked &&
        ![...heard.values()].flat().some(({ title }) => title.endsWith(` wants to join ${name}`)) &&
        `nobody hears who wants to join ${name}`,
      users.length > 0 && status === Pending && earlier === Confirmed && `${name} has lost its spot`,
      status === Pending &&
        earlier !== Pending &&
        !cup.isOpen &&
        cup.draw_format === Format.SingleElimination &&
        `${name} waits for a spot, but the draw is fixed`,
    ];
  });
  const paidFor = before.teamOf(who);
  const isNamed = cup.entryOf(who)?.is_paid || (paidFor && cup.membersOf(paidFor.id).length);
  if (paidFor?.is_paid === Paid && !isNamed) faults.push([`nobody sees who has paid for ${paidFor.name}`]);
  if (isGone && cup.teamOf(who)?.status === Confirmed) faults.push(['somebody who has left is expected']);
  const isOut = heard.get(who.id)?.at(-1)?.title === 'No spot this time';
  if (isOut && cup.teamOf(who)?.status === Confirmed)
    faults.push(['somebody in the draw reads that they are out']);
  return faults.flat().filter((fault) => fault !== false);
}

async function playOne(kind: keyof typeof KINDS, seed: number): Promise<string[]> {
  clock.set(FRIDAY);
  const server = await startServer();
  try {
    const roll = dice(seed * 7919);
    const pick = <T>(list: readonly T[]) => list[roll(list.length || 1)];
    const [participant_type, draw_format] = KINDS[kind];
    const organizer = server.newPerson('Organizer', { permissions: [UserPermissions.AddFromCommunity] });
    const people = Array.from({ length: 7 }, (_, index) => server.newPerson(`Player ${index + 1}`));
    const { id } = await newCompetition(organizer, { draw_format }, { participant_type });
    const look = async () => viewOf(await load(organizer, id));
    const log: string[] = [];
    let cup = await look();
    for (let count = 0; count < STEPS; count++) {
      const step = pick(BAG)!;
      const isForPairs = participant_type === Type.Team;
      const scene = { cup, isForPairs, organizer, who: pick(people)!, path: `/competitions/${id}`, pick };
      await step[2](scene);
      pass(61);
      const news = notices.where({}).toSorted((a, b) => b.id.localeCompare(a.id));
      const heard = Map.groupBy(news, ({ user_id }) => user_id);
      for (const each of news) notices.remove(each.id);
      cup = await look();
      log.push(`${scene.who.id}: ${step[0]}`);
      const faults = faultsOf(step, scene.cup, { ...scene, cup }, heard);
      if (faults.length) return [`${kind} ${seed}`, ...faults, ...log.slice(-20)];
    }
    return [];
  } finally {
    await server.close();
    clock.reset();
  }
}

test.each(Object.keys(KINDS) as (keyof typeof KINDS)[])(
  'in a random %s, everybody who is expected comes',
  async (kind) => {
    for (let seed = FIRST; seed < FIRST + ROUNDS; seed++) expect(await playOne(kind, seed)).toEqual([]);
  },
  600_000,
);
