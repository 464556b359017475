import { render, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { Competition } from '~/stores/competitions';
import { CompetitionRow } from './CompetitionRow';

test('a past competition shows the day on which it ended', async () => {
  const [start_datetime, end_datetime] = ['2026-06-13T12:00Z', '2026-06-20T12:00Z'].map(
    (time) => Date.parse(time) / 1000,
  );
  const record = { id: 'cup', name: 'Cup', community_id: 1, start_datetime, end_datetime };
  await render(<CompetitionRow competition={new Competition(stores.states, record)} dateFormat="D/M" />);
  expect(screen.getByText('20/6')).toBeTruthy();
});
