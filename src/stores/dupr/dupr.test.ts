/*
 * Covers the rating integration in two ways. The first test links and unlinks an account on a
 * running back end and follows the effect into the cached player. The second scripts the replies,
 * to produce a server failure and exact eligibility records.
 */
import { PICKLEBALL_SPORT_ID } from 'contract';
import { type Device, openDevice } from '../../../test/devices';
import { network } from '../../../test/network';
import { openApp } from '../../../test/openApp';
import { type BackEnd, startBackEnd } from '../../../test/server';

let server: BackEnd;
let ana: Device;
beforeAll(async () => {
  server = await startBackEnd();
  ana = await openDevice(server);
});
afterAll(async () => {
  // This hook also runs when the setup failed, in which case the device may never have been
  // opened.
  await ana?.close();
  await server.stop();
});

test('the pickleball profile reflects changes to the linked rating account', async () => {
  const { dupr } = ana.services;
  // Looks the player up again on each call, so it sees what the reload after a login or disconnect
  // has stored.
  const account = () =>
    ana.states.players.getByUserId(ana.userId)!.sports.find(({ sportId }) => sportId === PICKLEBALL_SPORT_ID)
      ?.ratings?.dupr?.duprId;
  const reply = await network.fetch(`${server.url}/dupr/login`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ account: 'ana@example.com' }),
  });
  const { userToken } = await reply.json();
  expect((await dupr.onLogin('forged')).isSuccess).toBe(false);
  await dupr.onLogin(userToken);
  const { models } = await dupr.getRatingsByUserIds([ana.userId, 999]);
  // User 999 adds no rating, so two requested ids give one model.
  expect([models!.length, models![0]!.duprId]).toEqual([1, account()]);
  expect(account()).toBeTruthy();
  await dupr.disconnect();
  expect(account()).toBeFalsy();
});

test('the loader hides after any response, and eligibility errors keep their affected participants', async () => {
  const { services, answers } = openApp();
  const toggle = jest.spyOn(services.app.ui, 'toggleLoader').mockReturnValue();
  answers(() => [500]);
  await services.dupr.submit(['m'], 'RALLY', true);
  // The status 500 must not skip the second call, or the loader would stay on screen.
  expect(toggle.mock.calls.map(([isOn]) => isOn)).toEqual([true, false]);
  const errors = [{ code: 'no_account', affected_participant_ids: [5] }];
  answers(() => [
    200,
    [
      { match_id: 'a', is_eligible: true },
      { match_id: 'b', is_eligible: false, errors },
    ],
  ]);
  const { models } = await services.dupr.getEligibility(['a', 'b']);
  // Record "a" has no `errors` key, which reads as an empty list.
  expect(models!.map((each) => each.errors)).toEqual([
    [],
    [{ code: 'no_account', affectedParticipantIds: [5] }],
  ]);
});
