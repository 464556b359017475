import { MeetParticipantStatus, MeetStatus, MeetType } from 'contract';
import { Meet } from '~/stores/meets';
import { meet, participant } from '../../../test/records/meets';
import { ME, openApp } from '../../../test/openApp';
import { meetPill } from './meetPill';

const { states } = openApp();
const { Approved, Declined, Invited, Spectator, Waitlist } = MeetParticipantStatus;
const HOUR = 3600;

let ids = 500;
const own = (record: object) => participant({ id: ++ids, reference_id: ME, ...record });
const others = (count: number, record: object = {}) =>
  Array.from({ length: count }, () => participant({ id: ++ids, reference_id: ids, ...record }));

describe("the user's status in a meet", () => {
  const past = { start_datetime: Math.floor(Date.now() / 1000) - 4 * HOUR };
  const full = { num_players: 1, participants: others(1) };
  test.each([
    ['nothing to say to a stranger', null, {}, undefined],
    ['hosting', { is_host: true }, {}, 'common:hosting'],
    ['a host sees first that it is full', { is_host: true }, full, 'common:full'],
    ['hosted, however full it was', { is_host: true }, { ...past, ...full }, 'common:hosted'],
    ['joining', { status: Approved }, full, 'common:joining'],
    ['joined', { status: Approved }, past, 'common:joined'],
    ['invited', { status: Invited }, {}, 'common:invited'],
    ['invited too late', { status: Invited }, full, 'common:full'],
    ['waiting', { status: Waitlist }, full, 'common:waitlisted'],
    ['out', { status: Declined }, {}, 'common:cantGo'],
    ['a referee who watches', { status: Spectator, is_referee: true }, {}, 'common:referee'],
    ['cancelled for everybody', { is_host: true }, { status: MeetStatus.Cancelled }, 'common:cancelled'],
    ['a listing before all', { is_host: true }, { type: MeetType.Listing }, 'meets:listing'],
  ])('%s', (_, entry, record, key) => {
    const { participants = [], ...rest } = record as { participants?: ReturnType<typeof others> };
    const all = entry ? [...participants, own(entry)] : participants;
    const pill = meetPill(new Meet(states, meet({ num_players: 9, ...rest, participants: all })));
    expect(pill?.i18nKey).toBe(key);
  });

  test('not yet what the server has not confirmed', () => {
    const one = new Meet(states, meet({ participants: [own({ status: Approved })] }));
    jest.spyOn(one, 'isSendingAnswer', 'get').mockReturnValue(true);
    expect(meetPill(one)?.i18nKey).toBe('common:sending');
  });
});
