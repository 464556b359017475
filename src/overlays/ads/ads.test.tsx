/*
 * Drives two ad flows through the rendered app: the consent page, and the transition ad shown
 * before a destination. A fake ads kit stands in for the platform module, so each row scripts what
 * the kit answers, while pages, stores and navigation run as in the app. The tests act by pressing
 * what is on screen, then read the outcome from the shared stores.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FeatureFlags } from 'contract';
import stores from '~/stores';
import { adsKit, CONSENT, resetAdsKit } from '../../../test/fakeAdsKit';
import { dev, openPage } from '../../../test/pages';

// Jest lifts this call above the imports, so the factory has to load the fake with require.
jest.mock('~/platform/ads', () => require('../../../test/fakeAdsKit'));

const { services, states } = stores;
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
/**
 * Matches any part of an open address: 'debug' finds '/overlays/help/debug'.
 */
const isOpen = (part: string) => states.navigation.allUris.some((uri) => uri.includes(part));

/** Omar has the ad flags in the demo world. */
async function openWithAds(uri = '/overlays/help') {
  await dev('PUT', 'variables', {
    ADMOB_IOS_BANNER_ID: 'b',
    ADMOB_IOS_INTERSTITIAL_ID: 'i',
    ADMOB_IOS_FULL_MRECT_ID: 'm',
  });
  await openPage(uri, { user: 'omar' });
  // Waiting for 'm' shows that the ids put in above have reached the store.
  await waitFor(() => expect(states.ads.thirdParty).toMatchObject({ loaded: true, mrectAdId: 'm' }));
}

beforeEach(async () => {
  resetAdsKit();
  await states.ads.thirdParty.reset();
});

test.each([
  ['given', CONSENT.given, true],
  ['refused', CONSENT.required, false],
])(
  'the consent page survives a failing form, and closes once consent is %s',
  async (_name, answer, adsEnabled) => {
    // The first answer brings up the page; every later one is the row's own.
    adsKit.updateConsent.mockResolvedValueOnce(CONSENT.required).mockResolvedValue(answer);
    adsKit.showConsentForm.mockRejectedValueOnce(new Error('offline'));
    // Spying again hands back the existing spy, so calls counted in the previous row must be
    // cleared.
    const showError = jest.spyOn(services.app.ui, 'indicateError').mockClear().mockImplementation();
    await openWithAds();
    await press('Choose');
    await waitFor(() => expect(showError).toHaveBeenCalled());
    expect(isOpen('consent')).toBe(true);

    // Pressed until it counts: a second tap right after the first is ignored as a double tap.
    await waitFor(async () => {
      await press('Choose');
      expect(adsKit.showConsentForm).toHaveBeenCalledTimes(2);
    });
    await screen.findByText('Thanks for supporting Zumaro!');
    expect([isOpen('consent'), isOpen('/help'), states.ads.thirdParty.adsEnabled]).toEqual([
      false,
      true,
      adsEnabled,
    ]);
  },
);

test.each([
  [
    'the user continues after the countdown',
    () => screen.findByText('Continue', {}, { timeout: 30_000 }).then(fireEvent.press),
  ],
  [
    'the flag is taken away',
    () => act(async () => void (states.user.featureFlags = [FeatureFlags.AdsTopBanner])),
  ],
])('the transition ad opens its destination once and closes when %s', async (_name, leave) => {
  await openWithAds();
  const next = jest.fn(() => services.navigation.post('/overlays/help/debug'));
  await act(async () => services.ads.thirdParty.showTransitionMREC(next));
  // A lone digit is the countdown. Pressing it must not run the destination callback.
  await fireEvent.press(await screen.findByText(/^[1-6]$/));
  expect(next).not.toHaveBeenCalled();
  await leave();
  await waitFor(() => expect(isOpen('transition')).toBe(false));
  expect([next.mock.calls.length, isOpen('debug')]).toEqual([1, true]);
});
