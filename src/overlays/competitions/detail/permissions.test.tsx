import { render } from '@testing-library/react-native';
import { CompetitionDrawFormatType, CompetitionStatus } from 'contract';
import { createCompetition } from '../../../../test/api/competitions';
import type { ApiUser } from '../../../../test/api/user';
import { type Cast, createRoster, type RosterOptions, signInCast } from '../../../../test/api/roster';
import { tryOffered } from '../../../../test/offeredActions';
import { as, signIn } from '../../../../test/pages';
import { BaseOverlay } from '~/components/base';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { JoinChoices } from '../join/JoinChoices';
import { JoinModel } from '../join/JoinModel';
import { JoinTeamList } from '../join/JoinTeamList';
import { CompetitionPage } from './CompetitionPage';
import { CompetitionForumComponent } from './discussion/CompetitionForumComponent';
import { CompetitionDetailFooterComponent } from './footer/CompetitionDetailFooterComponent';
import { CompetitionDetailJoinCompetitionModalComponent } from './page/CompetitionDetailJoinCompetitionModalComponent';
import { showCompetitionMenu } from './page/showCompetitionMenu';

const { Cancelled, Ended, Started } = CompetitionStatus;

interface Situation extends Omit<RosterOptions, 'state'> {
  /** "unpublished" has nobody in it but Marcus. */
  state?: RosterOptions['state'] | 'unpublished';
  status?: CompetitionStatus;
  /** Marcus invites the viewer. */
  isInvited?: boolean;
}

let cast: Cast;
beforeEach(async () => (cast = await signInCast(as)));

async function setUp(viewer: string, { state, status, isInvited, ...options }: Situation) {
  const { marcus } = cast;
  const { id, path } =
    state === 'unpublished'
      ? await createCompetition(marcus, { state: 'publishable' })
      : await createRoster(cast, { state, ...options });
  if (status) await marcus.send('PUT', `${path}/status`, { status });
  if (isInvited) await marcus.send('POST', `${path}/participants`, { reference_id: (await as(viewer)).id });
  return (await stores.services.competitions.competition.loadCompetitionById(id)).model!;
}

/** What the pages behind the entries send, in an order in which one competition allows them all. */
const PAGES: Record<string, (viewer: ApiUser, path: string) => Promise<unknown>> = {
  'Edit details': (viewer, path) => viewer.send('PUT', path, { name: 'Spring cup' }),
  'Edit format': (viewer, path) =>
    viewer.send('PUT', `${path}/matches/format`, {
      draw_format: CompetitionDrawFormatType.SingleElimination,
    }),
  'Publish competition': (viewer, path) =>
    viewer.send('PUT', `${path}/status`, { status: CompetitionStatus.Open }),
  'Close registration': (viewer, path) =>
    viewer.send('PUT', `${path}/lock_registration`, { lock_registration: true }),
  'Start competition': (viewer, path) => viewer.send('PUT', `${path}/status`, { status: Started }),
  'Reset competition': (viewer, path) => viewer.send('PUT', `${path}/restart`),
  'Cancel competition': (viewer, path) => viewer.send('PUT', `${path}/status`, { status: Cancelled }),
};

const pageOf = ({ id }: Competition) => new CompetitionPage({ competitionId: id }, new BaseOverlay());

// prettier-ignore
const DETAILS: [who: string, viewer: string, situation: Situation, menu: string, footer: string, forum: string][] = [
  ['an organiser before the publication', 'marcus', { state: 'unpublished' }, 'DUPR, Share competition, Get support, Edit details, Edit format, Publish competition, Delete competition > Delete', 'More > Join as a player, More > Join as a spectator, Publish competition', 'Write a post'],
  ['an organiser', 'marcus', {}, 'DUPR, Close registration, Start competition, Download score sheets, Share competition, Get support, Edit details, Edit format, Cancel competition', 'More > Close registration, More > Invite friends, More > Join as a player, More > Join as a spectator, Start competition', 'Write a post'],
  ['an organiser after the start', 'marcus', { state: 'started' }, 'DUPR, Download score sheets, Share competition, Get support, Reset competition, Cancel competition', 'More > Reset competition, More > Join as a player, More > Join as a spectator, See matches', 'Write a post'],
  ['an organiser after the last match', 'marcus', { state: 'played' }, 'DUPR, Download score sheets, Share competition, Get support, Reset competition, End competition > Confirm', 'More > Join as a player, More > Join as a spectator, End competition > Confirm', 'Write a post'],
  ['an organiser after the end', 'marcus', { state: 'played', status: Ended }, 'DUPR, Download score sheets, Share competition, Get support, Reopen competition > Confirm', '', 'Write a post'],
  ['an organiser of a cancelled competition', 'marcus', { status: Cancelled }, 'DUPR, Download score sheets, Share competition, Get support, Delete competition > Delete', '', 'Write a post'],
  ['a captain', 'ida', {}, 'DUPR, Download score sheets, Share competition, Leave competition > Leave, Report competition', 'More > Withdraw team > Withdraw team, More > Leave competition > Leave, See team', 'Write a post'],
  ['a captain after the start', 'ida', { state: 'started' }, 'DUPR, Download score sheets, Share competition, Report competition', 'More > Forfeit all remaining matches, See team', 'Write a post'],
  ['a single player who has paid', 'ida', { isSingles: true, isPaid: true }, 'DUPR, Download score sheets, Share competition, Leave competition > Leave, Report competition', 'More > Withdraw > Withdraw, More > Leave competition > Leave, See players', 'Write a post'],
  ['a free agent whom a team invites', 'hanh', {}, 'DUPR, Download score sheets, Share competition, Leave competition > Leave, Report competition', 'Decline, More > Join competition, Accept invite', 'Write a post'],
  ['somebody who asks to join a team', 'linh', {}, 'DUPR, Download score sheets, Share competition, Leave competition > Leave, Report competition', 'More > Join competition, Request sent > See team', 'Write a post'],
  ['staff who ask to watch', 'sofia', {}, 'Act as admin, DUPR, Download score sheets, Share competition, Leave competition > Leave, Report competition', 'More > Cancel request, Request sent > Cancel request', 'Write a post'],
  ['somebody whom an organiser invites', 'noah', { isInvited: true, state: 'locked' }, 'DUPR, Download score sheets, Share competition, Leave competition > Leave, Report competition', 'Decline, Join competition', 'Write a post'],
  ['somebody else', 'noah', { state: 'locked' }, 'DUPR, Join competition, Download score sheets, Share competition, Report competition', "Can't go, Join as a spectator", 'Write a post'],
];

test.each(DETAILS)(
  'the server carries out all that %s is offered',
  async (_, viewer, situation, ...expected) => {
    await signIn(viewer);
    const menu = await tryOffered(async () => showCompetitionMenu(await setUp(viewer, situation), () => {}));
    const footer = await tryOffered(async () => {
      const competition = await setUp(viewer, situation);
      await render(<CompetitionDetailFooterComponent page={pageOf(competition)} competition={competition} />);
    });
    const forum = await tryOffered(async () => {
      const competition = await setUp(viewer, situation);
      await render(<CompetitionForumComponent page={pageOf(competition)} competition={competition} />);
    });
    const all = [menu, footer, forum];
    expect(all.flatMap(({ refused }) => refused)).toEqual([]);
    expect(all.map(({ offered }) => offered.join(', '))).toEqual(expected);
    const behind = Object.entries(PAGES).filter(([entry]) => menu.offered.includes(entry));
    if (!behind.length) return;
    const { id } = await setUp(viewer, situation);
    for (const [, send] of behind) await send(await as(viewer), `/competitions/${id}`);
  },
);

// prettier-ignore
const WAYS_IN: [who: string, viewer: string, situation: Situation, offered: string][] = [
  ['anybody', 'noah', {}, 'Test cup, Join as a free agent, Create a team, Join as a spectator, Ask to join: Team 1, Ask to join: Team 2, Ask to join: Team 3'],
  ['anybody while registration is closed', 'noah', { state: 'locked' }, 'Test cup, Join as a spectator'],
  ['a free agent whom a team invites', 'hanh', { state: 'locked' }, 'Test cup, Join as a spectator, Accept: Team 1, More: Team 1'],
  ['a free agent whom a team has invited, after the start', 'hanh', { state: 'started' }, 'Test cup, Join as a spectator, Accept: Team 1, More: Team 1'],
  ['anybody in singles', 'noah', { isSingles: true }, 'Close, Join as a player, Join as a spectator'],
  ['anybody in singles after the end', 'noah', { isSingles: true, state: 'played', status: Ended }, 'Close'],
];

test.each(WAYS_IN)(
  'the server lets %s in by each way that is offered',
  async (_, viewer, situation, expected) => {
    await signIn(viewer);
    const { offered, refused } = await tryOffered(async () => {
      const competition = await setUp(viewer, situation);
      const page = pageOf(competition);
      page.openJoinModal();
      const model = new JoinModel(competition, new BaseOverlay());
      await render(
        competition.isSinglePlayer ? (
          <CompetitionDetailJoinCompetitionModalComponent page={page} competition={competition} />
        ) : (
          <>
            <JoinChoices model={model} />
            <JoinTeamList model={model} />
          </>
        ),
      );
    });
    expect(refused).toEqual([]);
    // A team's card opens its page, and reads differently once the faces have loaded.
    expect(offered.filter((action) => !action.startsWith('Team ')).join(', ')).toBe(expected);
  },
);
