/*
 * Follows a server picture through its automatic, manual and reconnect retries, and an upload
 * through progress and failure. Native images become plain elements whose callbacks are called by
 * hand, and fake timers control the wait before the automatic retry.
 */
import { act, render, screen, userEvent } from '@testing-library/react-native';
import { MediaStatus } from 'contract';
import { Configuration } from '~/common/configuration';
import { Network } from '~/common/device';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { MediaItem } from '~/stores/media';
import { Media } from './Media';

jest.mock('expo-image', () => ({
  Image: (props: object) => jest.requireActual('react').createElement('picture', props),
}));

jest.mock('../artwork/LottieView', () => ({ LottieView: () => null }));

const picture = () => screen.container.queryAll(({ type }) => type === 'picture')[0];

beforeAll(async () => {
  i18n.init();
  await Configuration.init();
});
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a failed picture is retried once with a new URL, then on request or after a reconnect', async () => {
  await render(<Media id={42} />);
  expect(picture()?.props.source.uri).toMatch(/\/media\/42\/content_url\?sm$/);
  // The first failure only starts the timer. The picture is unmounted until the 1000 ms have
  // passed.
  await act(async () => picture()?.props.onError());
  expect(picture()).toBeUndefined();
  await act(async () => jest.advanceTimersByTime(1000));
  expect(picture()?.props.source.uri).toMatch(/\?sm&r=1$/);
  // The automatic retry is used up by now, so this failure brings up the message and the retry
  // button.
  await act(async () => picture()?.props.onError());
  expect(screen.getByText(i18n.s('common:error_loading'))).toBeTruthy();
  // The simulated press waits on timers, which stand still unless it can advance the fake ones.
  await userEvent
    .setup({ advanceTimers: jest.advanceTimersByTime })
    .press(screen.getByText(i18n.s('common:retry')));
  expect(picture()).toBeTruthy();

  await act(async () => picture()?.props.onError());
  // Going offline brings nothing back. The return of the connection does.
  await act(async () => void (Network.internetReachable = false));
  expect(picture()).toBeUndefined();
  await act(async () => void (Network.internetReachable = true));
  expect(picture()).toBeTruthy();
});

test('an upload shows the local picture with its progress, and a failed one can be retried', async () => {
  // A pending item with a local path needs no server URL, and 37 lies within the range where the
  // percentage is shown.
  const item = new MediaItem(stores.states, { id: 'a', status: MediaStatus.Pending });
  item.localPath = 'file:///a.jpg';
  item.uploadProgress = 37;
  const retryUpload = jest.spyOn(stores.services.media, 'retryUpload').mockResolvedValue();
  await render(<Media id="a" media={item} />);
  expect(picture()?.props.source.uri).toBe('file:///a.jpg');
  expect(screen.getByText('37%')).toBeTruthy();
  // The failed status swaps the progress for a panel whose button uploads the item again instead
  // of reloading the picture.
  await act(async () => (item.status = MediaStatus.Failed));
  await userEvent
    .setup({ advanceTimers: jest.advanceTimersByTime })
    .press(screen.getByText(i18n.s('common:retry')));
  expect(retryUpload).toHaveBeenCalledWith(item);
});
