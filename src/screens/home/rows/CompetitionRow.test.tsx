/*
 * Renders a competition and one of its matches from a single record, then checks the date and the
 * hour that the two rows print.
 */
import { render, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { Competition } from '~/stores/competitions';
import { CompetitionRow } from './CompetitionRow';
import { MatchRow } from './MatchRow';

test('a past competition shows the day on which it ended, and a match the hour of its town', async () => {
  // `Date.parse` gives milliseconds, but the record's times are in seconds.
  const [start_datetime, end_datetime] = ['2026-06-13T12:00Z', '2026-06-20T12:00Z'].map(
    (time) => Date.parse(time) / 1000,
  );
  const matches = [{ id: 'final', start_datetime }];
  const record = { id: 'cup', name: 'Cup', community_id: 1, start_datetime, end_datetime, matches };
  const competition = new Competition(stores.states, record);
  await render(
    <>
      <CompetitionRow competition={competition} dateFormat="D/M" />
      <MatchRow match={competition.matches[0]} timeFormat="HH:mm" />
    </>,
  );
  // From `end_datetime`; the start would give 13/6.
  expect(screen.getByText('20/6')).toBeTruthy();
  // 12:00 UTC is 19:00 at UTC+7.
  expect(screen.getByText('19:00')).toBeTruthy();
});
