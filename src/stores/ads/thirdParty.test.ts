/*
 * Drives the third-party ad service against a fake SDK, from the start and the consent check to
 * showing an interstitial. Each test sets flags and unit ids through `setUp` and then calls
 * `init`, because the flags decide whether the SDK starts at all. Fake timers make the waits of an
 * interstitial exact.
 */
import { FeatureFlags } from 'contract';
import type { InterstitialEvents } from '~/platform/ads';
import { adsKit, CONSENT, resetAdsKit, serveInterstitials } from '../../../test/fakeAdsKit';
import { type App, openApp } from '../../../test/openApp';

// Jest moves this call above the imports, so the factory has to `require` the fake itself. It is
// the same module as the one imported here, so what a test sets on `adsKit` is what the service
// sees.
jest.mock('~/platform/ads', () => require('../../../test/fakeAdsKit'));

const { AdsEEA, AdsInterstitial, AdsTopBanner, AdsTransitionMRECT } = FeatureFlags;
/**
 * The names must match the keys that `loadBannerIds` builds from its iOS prefix.
 */
const UNIT_IDS = { ADMOB_IOS_BANNER_ID: 'b', ADMOB_IOS_INTERSTITIAL_ID: 'i', ADMOB_IOS_FULL_MRECT_ID: 'm' };
const ICE_HOCKEY = 21;

let app: App;
/**
 * Functions rather than constants, because `app` is replaced before each test.
 */
const service = () => app.services.ads.thirdParty;
const state = () => app.states.ads.thirdParty;

function setUp(flags: FeatureFlags[], unitIds: object = UNIT_IDS) {
  app.states.user.featureFlags = flags;
  jest.spyOn(app.services.app, 'getVariables').mockResolvedValue({ isSuccess: true, body: unitIds } as never);
}

beforeEach(() => {
  jest.useFakeTimers();
  resetAdsKit();
  app = openApp();
});
afterEach(() => jest.useRealTimers());

test('the SDK starts only for a user with a placement flag or when forced, and only once', async () => {
  // `AdsEEA` is not a placement flag, so it does not unlock the SDK by itself.
  setUp([AdsEEA]);
  await service().init();
  expect(adsKit.initialize).not.toHaveBeenCalled();
  // The two parallel calls share one pending start; the third returns early because `loaded` is
  // set by then.
  await Promise.all([service().init(true), service().init(true)]);
  await service().init(true);
  expect(adsKit.initialize).toHaveBeenCalledTimes(1);
});

test('a failed start does not reject, and the next call tries again', async () => {
  setUp([AdsTopBanner]);
  // Only the first `initialize` fails. `init` then forgets that start, which is what lets the
  // second call begin a new one.
  adsKit.initialize.mockRejectedValueOnce(new Error('blocked'));
  await service().init();
  expect([state().loaded, app.states.app.ui.hasTopContent]).toEqual([false, false]);
  await service().init();
  expect([state().loaded, app.states.app.ui.hasTopContent]).toEqual([true, true]);
});

// The consent page opens when consent is required and a form exists, or when the EEA flag forces
// it even though consent was given. Ads depend on `canRequestAds` instead, so a failed consent
// request leaves them off with no page.
test.each([
  ['given', CONSENT.given, [], { asks: false, adsEnabled: true }],
  ['required', CONSENT.required, [], { asks: true, adsEnabled: false }],
  [
    'required without a form',
    { ...CONSENT.required, isFormAvailable: false },
    [],
    { asks: false, adsEnabled: false },
  ],
  ['given, with the EEA flag', CONSENT.given, [AdsEEA], { asks: true, adsEnabled: true }],
  ['unavailable', null, [], { asks: false, adsEnabled: false }],
])('consent %s', async (_name, consent, flags, expected) => {
  setUp([AdsTopBanner, ...flags]);
  // The rejection is created when the SDK is called, not in the table, where it would go unhandled
  // before its test ran.
  adsKit.updateConsent.mockImplementation(async () => consent ?? Promise.reject(new Error('offline')));
  await service().init();
  expect({ asks: app.pages.length > 0, adsEnabled: state().adsEnabled }).toEqual(expected);
});

test('a sign-out during the start leaves ads off and opens no consent page', async () => {
  setUp([AdsTopBanner, AdsEEA]);
  // The sign-out falls in the middle of the start and raises the session count. The start then
  // finds a different session and stops before the consent page, which the EEA flag would
  // otherwise open.
  adsKit.initialize.mockImplementation(() => service().reset());
  await service().init();
  expect([state().loaded, app.pages]).toEqual([false, []]);
});

test('a change of community does not wait for the tracking prompt', async () => {
  setUp([]);
  app.answers(() => [200, [AdsTopBanner]]);
  // The prompt never resolves, so the test would hang if `updateCommunityActive` awaited the
  // start. The content rating is set just before the prompt and proves that the start did begin.
  adsKit.requestTrackingPermission.mockReturnValue(new Promise(() => {}));
  await app.services.user.updateCommunityActive(1);
  expect(adsKit.setMaxContentRating).toHaveBeenCalledWith('MA');
});

// Without a banner id no ads are enabled at all. With only that id they are, but both placements
// still lack their own. In the last row the ids are there and the flags are missing.
test.each([
  ['unit ids', [AdsInterstitial, AdsTransitionMRECT], {}],
  ['their own unit ids', [AdsInterstitial, AdsTransitionMRECT], { ADMOB_IOS_BANNER_ID: 'b' }],
  ['their flags', [AdsTopBanner], UNIT_IDS],
])('without %s there is no interstitial and no transition ad', async (_name, flags, unitIds) => {
  setUp(flags, unitIds);
  await service().init();
  const next = jest.fn();
  service().showTransitionMREC(next);
  // The callback has run once, at once, with no page opened: a missing ad must not hold up the
  // user's action.
  expect([service().getInterstitialAd(ICE_HOCKEY), next.mock.calls.length, app.pages]).toEqual([null, 1, []]);
});

describe('an interstitial', () => {
  beforeEach(async () => {
    setUp([AdsInterstitial]);
    await service().init();
  });

  test('names the sport in its keywords, and is null when the SDK throws', () => {
    serveInterstitials();
    service().getInterstitialAd(ICE_HOCKEY);
    // An unknown sport still gets an ad, with the general keyword alone.
    service().getInterstitialAd(9999);
    expect(adsKit.createInterstitial.mock.calls.map(([id, keywords]) => [id, ...keywords])).toEqual([
      ['i', 'sports', 'ice hockey'],
      ['i', 'sports'],
    ]);
    adsKit.createInterstitial.mockImplementation(() => {
      throw new Error('bad unit');
    });
    expect(service().getInterstitialAd(ICE_HOCKEY)).toBeNull();
  });

  // Each row gives what the ad does once shown, the result and the milliseconds until it. Opening
  // cancels the 5000 ms limit, so an ad closed after 30 seconds still succeeds. Without a handler
  // the ad never loads and `show` gives up after 1000 ms. In the last row the failure settles the
  // promise first, and the later close changes nothing.
  test.each<[string, ((events: InterstitialEvents) => unknown) | undefined, string, number]>([
    ['is watched and closed', (ad) => [ad.onOpened(), setTimeout(ad.onClosed, 30_000)], 'success', 30_000],
    ['never loads', undefined, 'fail', 1000],
    ['never opens', () => {}, 'fail', 5000],
    ['rejects', () => Promise.reject(new Error('no activity')), 'fail', 0],
    ['fails and then closes', (ad) => [ad.onFailed(), ad.onClosed()], 'fail', 0],
  ])('that %s lets the action continue', async (_name, onShow, result, delay) => {
    serveInterstitials(onShow);
    const start = Date.now();
    const shown = service()
      .getInterstitialAd(ICE_HOCKEY)!
      .show()
      .then((each) => [each, Date.now() - start]);
    // Goes past the longest row, 30 seconds, and lets promises settle between timers. `Date.now`
    // follows the fake clock, so the delays can be compared exactly.
    await jest.advanceTimersByTimeAsync(60_000);
    expect(await shown).toEqual([result, delay]);
  });
});
