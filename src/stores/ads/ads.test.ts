/*
 * Runs the ad services and state in an app whose server answers are set by each test. Covers the
 * choice of language, merging, a change of community, and what survives a restart.
 */
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { preloadPictures } from '~/platform/picture-cache';
import { openApp } from '../../../test/openApp';

jest.mock('~/platform/picture-cache', () => ({ preloadPictures: jest.fn(async () => {}) }));

/**
 * The first letter of an asset's id names its campaign: a1 belongs to a. `hasSeen` looks the
 * campaign up by that id.
 */
const asset = (id: string, type: string, locale: string) => ({
  id,
  campaign_id: id[0],
  type,
  locale,
  key: `${id}.jpg`,
});
const campaign = (id: string, assets: object[], more = {}) => ({
  id,
  name: id,
  vendor: { id: 'v', name: 'Racket House' },
  assets,
  last_seen: null,
  ...more,
});
const both = campaign('a', [asset('a1', 'banner', 'en'), asset('a2', 'banner', 'vi')]);
const english = campaign('b', [asset('b1', 'banner', 'en'), asset('b2', 'thumbnail', 'en')]);
/**
 * Its only Vietnamese asset is not a banner, which is enough to switch off the English fallback.
 */
const withoutBanner = campaign('c', [asset('c1', 'banner', 'en'), asset('c2', 'detail_carousel', 'vi')]);

let app: ReturnType<typeof openApp>;
beforeEach(() => {
  app = openApp();
  app.answers(() => [200, { ads: [both, english, withoutBanner] }]);
});
const banners = () => app.states.ads.banners.map(({ id }) => id);

test("a campaign's assets are in the user's language, with English as the fallback", async () => {
  await app.services.ads.loadAds();
  expect([banners(), app.states.ads.thumbnails.length]).toEqual([['a1', 'b1', 'c1'], 1]);
  // Two images for each of the three campaigns, whatever their language or type.
  expect(jest.mocked(preloadPictures).mock.lastCall![0]).toHaveLength(6);
  app.states.user.locale = 'vi';
  // Campaign a has its own Vietnamese banner, b has nothing Vietnamese and falls back to b1, and c
  // drops out.
  expect(banners()).toEqual(['a2', 'b1']);
  const [held] = app.states.ads.campaigns;
  app.answers(() => [200, { ads: [campaign('a', [])] }]);
  await app.services.ads.loadAds();
  // The empty asset list replaces a's banners on the same object, while b and c stay although the
  // answer lacks them.
  expect([banners(), app.states.ads.campaigns[0] === held]).toEqual([['b1'], true]);
});

test('switching community clears the campaigns, even if the new ones fail to load', async () => {
  await app.services.ads.loadAds();
  app.answers(() => [500]);
  await app.services.ads.loadAds();
  // A failed load without `reset` leaves the three campaigns in place.
  expect(banners()).toHaveLength(3);
  expect((await app.services.ads.loadAds(true)).models).toBeUndefined();
  expect(app.states.ads.campaigns).toEqual([]);
});

test('a restart restores the campaigns, but not whether they were opened', async () => {
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'T1');
  const { ads } = app.states;
  await app.services.ads.loadAds();
  app.answers(() => [200, { ...both, last_seen: 5 }]);
  const opened = (await app.services.ads.loadAdCampaign('a', 'home_banner')).model;
  // Opening a campaign updates the object already in the list, so the banner derived from it
  // counts as seen at once.
  expect([opened === ads.campaigns[0], ads.banners[0]!.hasSeen]).toEqual([true, true]);
  ads.thirdParty.configuredBannerAdId = 'unit';
  await ads.offlineSave();
  Storage.locals.flush();
  const restarted = openApp().states.ads;
  await restarted.offlineLoad();
  expect([restarted.campaigns.length, restarted.campaigns[0]!.vendor.name]).toEqual([3, 'Racket House']);
  // `last_seen` is not in the stored copy, so the campaign opened above comes back as unseen,
  // while the unit id is restored.
  expect([restarted.banners[0]!.hasSeen, restarted.thirdParty.configuredBannerAdId]).toEqual([false, 'unit']);
});
