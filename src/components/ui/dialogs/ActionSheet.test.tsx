import { render, screen } from '@testing-library/react-native';
import { ActionSheet } from './ActionSheet';

// On Android, TalkBack's touch exploration finds nothing in a scroll view that is switched off.
test.each([
  ['5 options do not scroll, and are in no scroll view', 5, 0],
  ['6 options scroll', 6, 1],
])('%s', async (_, count, lists) => {
  const options = Array.from({ length: count }, (__, index) => ({ text: `Option ${index}` }));
  await render(<ActionSheet visible onClose={() => {}} options={options} />);
  await screen.findByText('Option 4');
  expect(screen.root!.queryAll(({ type }) => type === 'RCTScrollView')).toHaveLength(lists);
});
