/*
 * Renders one photo with a mocked image, presses it before and after the load event, and counts
 * the navigation calls.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ChannelAttachmentType, MediaStatus } from 'contract';
import type { ImageProps } from 'expo-image';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Channel, ChannelAttachment } from '~/stores/channels';
import { PhotoGrid } from './PhotoGrid';

/**
 * The mock copies the latest image props here, so the test can fire `onLoad` itself. Jest lets a
 * mock factory use outer variables whose names start with `mock`.
 */
const mockPicture: ImageProps = {};
jest.mock('expo-image', () => ({ Image: (props: ImageProps) => void Object.assign(mockPicture, props) }));

test('a photo opens only once it has loaded', async () => {
  i18n.init('en');
  const post = jest.spyOn(stores.services.navigation, 'post').mockResolvedValue();
  const media = { status: MediaStatus.Success, localPath: 'file:///court.jpg' };
  const photo = { typeId: ChannelAttachmentType.Media, reference: 'court', media } as ChannelAttachment;
  const channel = { messages: [{ deletedAt: null, attachments: [photo] }] } as unknown as Channel;
  await render(<PhotoGrid channel={channel} photos={[photo]} isOwn />);
  const pressAt = async (time: number) => {
    // Fixes the clock, so the presses are five seconds apart however fast the test runs.
    jest.spyOn(performance, 'now').mockReturnValue(time);
    await fireEvent.press(screen.getByRole('button', { name: 'Photo' }));
  };

  await pressAt(5000);
  expect(post).not.toHaveBeenCalled();
  // `act` applies the state change before the next press.
  await act(() => mockPicture.onLoad!({} as never));
  await pressAt(10_000);
  expect(post).toHaveBeenCalledTimes(1);
});
