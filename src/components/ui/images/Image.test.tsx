/*
 * Drives the image component through failed loads, a lost connection and different kinds of URL.
 * The native image is replaced by a plain element, so the tests read its source and call its
 * `onError` by hand.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Network } from '~/common/device';
import { Image } from './Image';

// Jest hoists this call above the imports, so the factory has to require React itself.
jest.mock('expo-image', () => ({
  Image: (props: object) => jest.requireActual('react').createElement('picture', props),
}));

const pictures = () => screen.container.queryAll(({ type }) => type === 'picture');
/**
 * The spinner is a `picture` too, but it comes after the requested one.
 */
const shown = () => pictures()[0]?.props.source;

test('sources are tried in order, and a new picture resets the state', async () => {
  const none = <Text>nobody</Text>;
  const view = await render(<Image sourceSet={['https://a/1', 'https://a/2']} defaultComponent={none} />);
  expect(shown()).toEqual({ uri: 'https://a/1' });
  await act(async () => pictures()[0]!.props.onError());
  expect(shown()).toEqual({ uri: 'https://a/2' });
  await act(async () => pictures()[0]!.props.onError());
  expect(screen.getByText('nobody')).toBeTruthy();
  // The new set has a different subject, so the error is dropped and index 0 is tried again.
  await view.rerender(<Image sourceSet={['https://a/3']} defaultComponent={none} />);
  expect(shown()).toEqual({ uri: 'https://a/3' });
});

test('a picture that failed offline loads again when the connection returns', async () => {
  const connect = (isOnline: boolean) => act(async () => void (Network.internetReachable = isOnline));
  await connect(false);
  await render(<Image source="https://a/1" defaultComponent={<Text>nobody</Text>} />);
  await act(async () => pictures()[0]!.props.onError());
  expect(screen.getByText('nobody')).toBeTruthy();
  await connect(true);
  expect(shown()).toEqual({ uri: 'https://a/1' });
});

// A loadable source gives two elements, the picture and its spinner. The `content:` URL matches
// none of the accepted patterns, which leaves an empty box.
test.each([
  ['content://media/1', 0],
  ['data:image/png;base64,AAAA', 2],
  ['file:///a.png', 2],
])('%s', async (source, count) => {
  await render(<Image source={source} />);
  expect(pictures()).toHaveLength(count);
});
