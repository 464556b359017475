/*
 * Drives the sports and community pages through their "Next" button and checks where each context
 * leads. The spies on `stores` replace navigation and the community requests, so a test sees only
 * which calls were made and in what order. `open` mounts a page by hand, `press` taps a button by
 * its label, and `beforeEach` resets the shared records and puts the user back in one community.
 */
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { SportsCatalogue } from 'contract';
import i18n from '~/common/i18n';
import type { BaseOverlay } from '~/components/base';
import stores from '~/stores';
import type { RouteRecord } from '~/stores/navigation';
import ManageSportsOverlay from './ManageSportsOverlay';
import SelectCommunityCenterOverlay from './SelectCommunityCenterOverlay';

jest.mock('~/components/ui/sheets');

/**
 * Taken from the catalogue, so the tests hold for whatever id the first level has.
 */
const A_LEVEL = SportsCatalogue.sports[0]!.levels[0]!.id;
const HO_CHI_MINH_CITY = 1;
const HANOI = 2;

const { services, states } = stores;
const post = jest.spyOn(services.navigation, 'post').mockResolvedValue();
const pop = jest.spyOn(services.navigation, 'pop').mockResolvedValue();
jest.spyOn(services.app.ui, 'toggleGeolocation').mockResolvedValue();
const steps: string[] = [];
const answer = { isSuccess: true } as never;
let isTaken = true;

/**
 * Records the call before answering, so refused requests show up in `steps` too. `isTaken` is read
 * at call time, which lets a test change it after the spies are installed.
 */
const change = (name: string) => async (id: number) => {
  steps.push(`${name} ${id}`);
  return isTaken ? answer : ({ isSuccess: false } as never);
};
jest.spyOn(services.user, 'addCommunity').mockImplementation(change('add'));
jest.spyOn(services.user, 'removeCommunity').mockImplementation(change('remove'));

/** Like navigation: constructs the page first and renders it later. */
async function open(
  Page: new (props: object, route: RouteRecord<any>) => BaseOverlay,
  data: object,
  callback?: (id: number) => void,
) {
  // Mounting is awaited before the first render. Only the output of `render` goes to the test
  // renderer, so React does not mount the page a second time.
  const page = new Page({}, { key: '', uri: '', data, callback, isRoot: false, isModal: false });
  await page.componentDidMount();
  await render(<>{page.render()}</>);
}
const press = (name: string) => userEvent.press(screen.getByLabelText(name));

beforeAll(() => i18n.init('en'));

beforeEach(() => {
  post.mockClear();
  pop.mockClear();
  // Empties the array in place, because the spies keep pushing to this same one.
  steps.length = 0;
  isTaken = true;
  states.user.communityIds = [HO_CHI_MINH_CITY];
});

test.each([
  ['onboard', '/overlays/onboard/join-club'],
  ['create-meet', '/overlays/create-meet/by-privacy'],
  ['create-competition', '/overlays/competitions/create-competition'],
  ['account', null],
  ['meet', null],
])('choosing sports for "%s" leads to %s', async (context, next) => {
  states.user.sportsLevelsIds = [A_LEVEL];
  await open(ManageSportsOverlay, { context });
  await press('Next');
  expect(post.mock.calls.map(([uri]) => uri)).toEqual(next ? [next] : []);
  // The two outcomes exclude each other: a context with a next page posts it and stays open, and
  // one without closes the page once.
  expect(pop).toHaveBeenCalledTimes(next ? 0 : 1);
});

test('a meet cannot be created without a sport', async () => {
  states.user.sportsLevelsIds = [];
  await open(ManageSportsOverlay, { context: 'create-meet' });
  expect(screen.queryByLabelText('Next')).toBeNull();
});

// The user starts in community 1 and chooses 2. "replace" and "onboard" must add 2 before removing
// 1, "add" keeps both, and "update-group" only reports the choice through the callback.
test.each([
  ['add', ['add 2']],
  ['replace', ['add 2', 'remove 1']],
  ['onboard', ['add 2', 'remove 1']],
  ['update-group', []],
])('a community chosen to "%s"', async (actionType, expected) => {
  const chosen = jest.fn();
  await open(SelectCommunityCenterOverlay, { actionType, selectedCommunityId: HANOI }, chosen);
  await press('Next');
  await waitFor(() => expect(chosen).toHaveBeenCalledWith(HANOI));
  await waitFor(() => expect(steps).toEqual(expected));
});

test('a failed community change keeps the current community and does not continue the flow', async () => {
  isTaken = false;
  const chosen = jest.fn();
  await open(SelectCommunityCenterOverlay, { actionType: 'replace', selectedCommunityId: HANOI }, chosen);
  await press('Next');
  // The refused "add 2" is the last step: community 1 is not removed, the callback does not run
  // and the page stays open.
  await waitFor(() => expect(steps).toEqual(['add 2']));
  expect([chosen, pop].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
});
