/*
 * Checks that two quick presses lead to a single request, and that this request waits for the ad
 * to close.
 */
import { PromoteMeetAudience } from 'contract';
import stores from '~/stores';
import { Promotion } from './Promotion';

test('a promotion is sent once, after the interstitial has ended', async () => {
  const send = jest
    .spyOn(stores.services.meets.meet, 'promote')
    .mockResolvedValue({ isSuccess: true } as never);
  // `show` runs synchronously within the first `promote` call, because a reach of 12 skips the
  // estimate. `endAd` is therefore set before the test calls it.
  let endAd!: () => void;
  const promotion = Object.assign(new Promotion(1), {
    audience: PromoteMeetAudience.GROUP,
    chosen: { skill: [null], gender: [null], age: [null] },
    reach: 12,
    interstitial: { show: () => new Promise<void>((resolve) => (endAd = resolve)) },
  });
  // The second call finds `isPromoting` set and returns at once.
  const taps = [promotion.promote(), promotion.promote()];
  expect(send).not.toHaveBeenCalled();
  endAd();
  await Promise.all(taps);
  expect([send.mock.calls.length, promotion.isSent]).toEqual([1, true]);
});
