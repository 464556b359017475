import type { Page } from '@playwright/test';
import {
  CompetitionDrawFormatType as Draw,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStage,
} from '../contract/index.ts';
import { type ApiCompetition, enterTeams, loadCompetition, playMatches } from './api/competitions';
import { as, button, expect, press, selectTab, test } from './browser';
import { choose, confirm, fillRequired, pick, publish, saveFormat, step } from './steps/competitions';

interface Scene {
  organiser: Page;
  player: Page;
  load(): Promise<ApiCompetition>;
  /** Plays the pool stage through the API. */
  playPools(): Promise<void>;
}

interface Format {
  name: string;
  teams: number;
  setUp(organiser: Page): Promise<void>;
  saved: Partial<ApiCompetition>;
  /** The pane of the matches tab that the player watches. */
  pane: string;
  /** Seeds or pools, while registration is locked. A round robin has neither. */
  beforeStart?(scene: Scene): Promise<void>;
  afterStart?(scene: Scene): Promise<void>;
  /** What that pane shows once everything is played, and no longer after a reset. */
  result: string;
}

const shown = (page: Page, text: string) =>
  expect(page.getByText(text, { exact: true }).last()).toBeVisible();
const expectStatus = (pages: Page[], text: string) =>
  Promise.all(pages.map((page) => expect(page.getByRole('status').filter({ hasText: text })).toBeVisible()));
const openingCards = (page: Page) => page.getByTestId('bracket-card-1');

const FORMATS: Format[] = [
  {
    name: 'a round robin',
    teams: 3,
    async setUp(page) {
      await pick(page, 'Round robin');
      await pick(page, 'Double');
    },
    saved: { draw_format: Draw.DoubleRoundRobin },
    pane: 'Standings',
    async afterStart({ load }) {
      expect((await load()).matches).toHaveLength(6);
    },
    result: '12',
  },
  {
    name: 'an elimination with byes',
    teams: 5,
    setUp: (page) => pick(page, 'Elimination'),
    saved: { draw_format: Draw.SingleElimination },
    pane: 'Bracket',
    async beforeStart({ organiser, player }) {
      const onlyGame = openingCards(player).filter({ hasText: 'Team 5' });
      await expect(onlyGame).toContainText('Team 4');
      await selectTab(organiser, 'Registration');
      await organiser.getByRole('tab', { name: /^Teams/ }).click();
      await organiser.getByRole('tab', { name: /^Confirmed/ }).click();
      await press(organiser, 'Move Team 4 up');
      await expect(onlyGame).toContainText('Team 3');
    },
    async afterStart({ player }) {
      await expect(openingCards(player).filter({ hasText: /bye/i })).toHaveCount(3);
    },
    result: '11',
  },
  {
    name: 'pools with playoffs and consolation',
    teams: 6,
    async setUp(page) {
      await step(page, 'Winners per pool', 'more');
      await page.getByRole('switch', { name: 'Consolation stage' }).click();
    },
    saved: { draw_format: Draw.SinglePoolPlay, num_groups: 2, num_continue: 2, consolation_bracket: true },
    pane: 'Playoffs',
    async beforeStart({ organiser, player }) {
      await press(organiser, 'Start competition');
      await expect(organiser.getByRole('dialog').getByText(/aren't in a pool yet/)).toBeVisible();
      await press(organiser, 'Review');
      await press(organiser, 'Manage pools');
      await press(organiser, 'Shuffle the pools');
      await confirm(organiser);
      await expect(openingCards(player)).toHaveCount(2);
    },
    async afterStart({ organiser, player, load, playPools }) {
      await playPools();
      const { teams, matches } = await load();
      expect(matches.filter(({ stage }) => stage === CompetitionStage.Consolation)).toHaveLength(1);
      const seeded = (seed: number) => teams.find((team) => team.seed === seed)!.name!;
      await expect(openingCards(player).first()).toContainText(seeded(4));

      await organiser.getByText('Playoffs', { exact: true }).first().click();
      await expect(openingCards(organiser).first()).toContainText(seeded(4));
      await press(organiser, 'Update');
      await organiser.getByRole('switch', { name: 'Manual seeding' }).click();
      await press(organiser, `Move ${seeded(4)} up`);
      await press(organiser, 'Save seeds');
      await shown(player, 'Manual seeding');
      await expect(openingCards(player).first()).toContainText(seeded(3));
      await expect(organiser.getByText('Arranging the matches…')).toBeHidden();
    },
    result: '11',
  },
];

/** Returns the new competition's id. */
async function create(page: Page, format: Format): Promise<string> {
  await button(page, /^Create/).click();
  await button(page, /^Create a competition/).click();
  await press(page, 'Continue');
  await page.getByLabel('Name', { exact: true }).fill('Autumn open');
  await fillRequired(page);
  await press(page, 'Continue');
  await format.setUp(page);
  await saveFormat(page);
  await expect(page).toHaveURL(/competition-detail/);
  return /competition-detail\/([\w-]+)/.exec(page.url())![1]!;
}

for (const format of FORMATS)
  test(`an organiser runs ${format.name} by taps, and a player follows live`, async ({
    backEnd,
    openBrowser,
  }) => {
    test.slow();
    const [marcus, ida] = await Promise.all([as(backEnd, 'marcus'), as(backEnd, 'ida')]);
    const both = await Promise.all([openBrowser('marcus'), openBrowser('ida')]);
    const [organiser, player] = both;
    const id = await create(organiser, format);
    const load = () => loadCompetition(marcus, id);
    // The player's team wins every match.
    const play = async (filter?: (match: ApiCompetition['matches'][number]) => boolean) =>
      playMatches(marcus, id, filter, (await load()).teams.find(({ name }) => name === 'Team 1')!.id);
    const playPools = () => play(({ stage }) => stage === CompetitionStage.Regular);
    const scene = { organiser, player, load, playPools };
    const draft = await load();
    expect(draft).toMatchObject(format.saved);
    // Only those who are invited can see a draft.
    await marcus.send('POST', `${draft.path}/participants`, {
      reference_type: CompetitionParticipantReferenceType.User,
      reference_id: ida.id,
      role: CompetitionParticipantRole.Player,
      status: CompetitionParticipantStatus.Invited,
    });
    await player.goto(`${draft.uri}/matches`);
    await expectStatus(both, 'Draft');

    await test.step('publish', async () => {
      await publish(organiser);
      await expectStatus(both, 'Registration is open');
    });

    await enterTeams(marcus, draft.path, {
      teams: format.teams,
      players: [[ida]],
    });
    // The player's only interaction.
    await player.getByText(format.pane, { exact: true }).click();

    await test.step('lock', async () => {
      await choose(organiser, 'Close registration');
      await shown(organiser, `Who's in • ${format.teams}`);
      await press(organiser, 'Close registration');
      await expectStatus(both, 'Registration is closed');
    });

    await test.step('seed and start', async () => {
      await format.beforeStart?.(scene);
      await selectTab(organiser, 'Details');
      await press(organiser, 'Start competition');
      await expect(organiser.getByText(/change the format/)).toBeVisible();
      await press(organiser, 'Start competition');
      await organiser.getByRole('dialog').getByText('See matches').click();
      await expect(organiser.getByRole('tab', { name: 'Matches', selected: true })).toBeVisible();
      await expectStatus(both, 'The competition is underway');
      await format.afterStart?.(scene);
    });

    const result = player.getByText(format.result, { exact: true }).filter({ visible: true });
    await play();
    await expect(result.first()).toBeVisible();

    await test.step('end', async () => {
      await press(organiser, 'End competition');
      await confirm(organiser);
      await press(organiser, 'See results');
      await expectStatus([organiser], 'The competition is over');
      await shown(player, 'You won it all!');
    });

    await test.step('reopen', async () => {
      await choose(organiser, 'Reopen competition');
      await confirm(organiser);
      await expect(player.getByText('You won it all!')).toBeHidden();
      await expectStatus(both, 'The competition is underway');
      await expect(result.first()).toBeVisible();
    });

    await test.step('reset', async () => {
      await choose(organiser, 'Reset competition');
      await press(organiser, 'Reset competition');
      await expectStatus(both, 'Registration is open');
      await expect(result).toHaveCount(0);
    });

    await test.step('cancel', async () => {
      await choose(organiser, 'Cancel competition');
      await organiser.getByLabel(/Tell participants why/).fill('Storm warning');
      await press(organiser, 'Cancel competition');
      await expectStatus(both, 'The competition was canceled');
    });
  });
