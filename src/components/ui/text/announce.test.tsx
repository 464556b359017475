import { render } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { OnTopProvider } from '~/components/base/OnTopContext';
import { FieldError } from '../inputs/FieldError';
import { PageAnnouncement } from './announce';
import { Announcement } from './Announcement';

test('phones say what appears or changes, but not on a covered page', async () => {
  const said = jest.mocked(AccessibilityInfo.announceForAccessibility);
  const page = (isOnTop: boolean, score: string, error?: string) => (
    <OnTopProvider isOnTop={isOnTop}>
      <Announcement text={score} />
      <FieldError error={error} />
    </OnTopProvider>
  );
  const { rerender } = await render(page(true, '0:0'));
  await rerender(page(true, '1:0', 'Too long'));
  await rerender(page(false, '2:0', 'Too short'));
  await rerender(page(true, '2:0', 'Too short'));
  expect(said.mock.calls).toEqual([['1:0'], ['Too long']]);
});

test('phones say the title of a page that opens, once', async () => {
  const said = jest.mocked(AccessibilityInfo.announceForAccessibility);
  said.mockClear();
  const { rerender } = await render(<PageAnnouncement title="" />);
  await rerender(<PageAnnouncement title="Players (3)" />);
  await rerender(<PageAnnouncement title="Players (4)" />);
  expect(said.mock.calls).toEqual([['Players (3)']]);
});
