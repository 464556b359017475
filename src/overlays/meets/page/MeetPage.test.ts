import {
  MeetFeeType,
  type MeetParticipantRecord,
  MeetParticipantStatus as Status,
  MeetStatus,
} from 'contract';
import { BaseOverlay } from '~/components/base';
import stores from '~/stores';
import { host, meet, participant } from '../../../../test/records/meets';
import { ME } from '../../../../test/openApp';
import { stripOf } from '../details/strip';
import { MeetPage } from './MeetPage';

const costs = { fee_type: MeetFeeType.PerPax, fee_amount: 5, fee_currency: 'USD' };
const mine = (own: Partial<MeetParticipantRecord> = {}) => participant({ id: 101, reference_id: ME, ...own });
const hold = (record: Parameters<typeof meet>[0]) => stores.states.meets.merge([meet(record)], true)[0]!;

beforeEach(() => stores.states.meets.reset());
beforeAll(() => Object.assign(stores.states.user, { userId: ME }));

test('the selected tab survives changes to the tab list, and a removed one falls back to details', () => {
  const page = new MeetPage({ meetId: '5' }, new BaseOverlay());
  hold({ ...costs, participants: [host, mine()] });
  page.tabs.select('chat');
  expect(page.tabs.keys).toContain('payment');
  hold({ ...costs, participants: [host, mine({ status: Status.Declined })] });
  expect(page.tabs.keys).not.toContain('payment');
  expect(page.tabs.active).toBe('chat');

  page.tabs.select('payment');
  expect(page.tabs.active).toBe('detail');
  hold({ ...costs, participants: [host, mine()] });
  expect(page.tabs.active).toBe('payment');
});

test('a canceled meet asks for no fee, but shows a receipt that was sent', () => {
  const page = new MeetPage({ meetId: '5' }, new BaseOverlay());
  const cancelled = { ...costs, status: MeetStatus.Cancelled, participants: [host, mine()] };
  hold(cancelled);
  expect(page.tabs.keys).not.toContain('payment');
  hold({ ...cancelled, payment_transactions: [{ id: 'a1', reference_id: 101 }] } as never);
  expect(page.tabs.keys).toContain('payment');
});

const players = (count: number, status: Status = Status.Approved) =>
  Array.from({ length: count }, (_, place) =>
    participant({ id: 200 + place, reference_id: 20 + place, status }),
  );

test.each([
  ['a free place is an invitation', { num_players: 3 }, players(1), [2, 1, 0]],
  ['seven fit', { num_players: 7 }, players(6), [7, 0, 0]],
  ['the seventh circle counts the rest', { num_players: 12 }, players(6), [6, 0, 6]],
  [
    'nobody is invited to what is off',
    { num_players: 12, status: MeetStatus.Cancelled },
    players(1),
    [2, 0, 0],
  ],
  ['more may be in than there are places', { num_players: 2 }, players(3), [4, 0, 0]],
  ['those who only wait are not shown', { num_players: 2 }, players(3, Status.Waitlist), [1, 1, 0]],
])('among participants, %s', (_, record, others, [faces, open, more]) => {
  const strip = stripOf(hold({ ...record, participants: [host, ...others] }));
  expect([strip.faces.length, strip.open, strip.more]).toEqual([faces, open, more]);
});
