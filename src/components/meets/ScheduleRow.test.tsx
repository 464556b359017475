/*
 * Checks that assigning a club's imageUrl after the first render updates the row without new
 * props.
 */
import { act, render, screen } from '@testing-library/react-native';
import { openApp } from '../../../test/openApp';
import { ScheduleRow } from './ScheduleRow';

test("a row follows its club's picture", async () => {
  const { states } = openApp();
  const [club] = states.groups.merge([{ id: 5, sport_id: 2 }]);
  await render(<ScheduleRow time={null} club={club} title="Doubles" onPress={() => {}} />);
  const looks = () => JSON.stringify(screen.toJSON());
  expect(looks()).not.toContain('new.png');
  // Waiting for act lets the observer's new render finish before the output is read again.
  await act(() => void (club!.imageUrl = 'https://example.com/new.png'));
  expect(looks()).toContain('new.png');
});
