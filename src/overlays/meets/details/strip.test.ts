import { MeetParticipantTag, MeetStatus, type MeetRecord } from 'contract';
import { openApp } from '../../../../test/openApp';
import { meet, participant } from '../../../../test/records/meets';
import { Meet } from '~/stores/meets';
import { turnout } from './strip';

const players = [
  participant({ id: 1, reference_id: 1 }),
  participant({ id: 2, reference_id: 2 }),
  participant({ id: 3, reference_id: 4, tags: [MeetParticipantTag.NoShow] }),
  participant({ id: 4, reference_id: 5, tags: [MeetParticipantTag.Excused] }),
];
const past = { start_datetime: 1000 };

test.each<[string, Partial<MeetRecord>, string]>([
  ['an upcoming meet', { num_players: 4 }, '4 of 4 are in'],
  ['a past meet, without those who did not come', { ...past, num_players: 4 }, '2 of 4 played'],
  ['a past meet with drop-ins', { ...past, num_players: 1 }, '2 of 2 played'],
  ['a canceled meet', { ...past, num_players: 4, status: MeetStatus.Cancelled }, '4 of 4 were in'],
])('the turnout of %s', (_, record, text) => {
  const { states } = openApp();
  expect(turnout(new Meet(states, meet({ participants: players, ...record })))).toBe(text);
});
