/*
 * Checks which avatars and labels facesOf returns, and in what order, for meets of different
 * sizes. Each row builds a Meet from records, and the faces are shortened to tokens so that a
 * whole row can be compared at once.
 */
import { MeetParticipantStatus } from 'contract';
import { Meet } from '~/stores/meets';
import { meet, participant } from '../../../../test/records/meets';
import { ME, openApp } from '../../../../test/openApp';
import { facesOf } from './cardFaces';

const { states } = openApp();
const { Requested } = MeetParticipantStatus;

let ids = 500;
/**
 * The shared counter keeps ids distinct across all rows. The reference to ME makes this
 * participant the current user, on which the label for requests depends.
 */
const own = (record: object) => participant({ id: ++ids, reference_id: ME, ...record });
const others = (count: number, record: object = {}) =>
  Array.from({ length: count }, () => participant({ id: ++ids, reference_id: ids, ...record }));

describe('the avatars on a meet card', () => {
  const host = own({ is_host: true });
  // In the first row, 5 of 8 places are taken and 3 are left, few enough for a label. That leaves
  // room for 4 items: three avatars and "+5" for the remaining five.
  test.each([
    ['hosts first, and few places in words', 8, others(4), [1, 1, 1, '+5', 'spot-left 3']],
    [
      'for the host, requests before places',
      8,
      [...others(5), ...others(2, { status: Requested })],
      [1, 1, 1, '+5', 'new-requests 2'],
    ],
    ['open places are invitations', 8, others(2), [1, 1, 1, ...'ooooo']],
    ['as far as there is room', 12, others(2), [1, 1, 1, ...'ooooo', '+4']],
    ['more players than places', 2, others(3), [1, 1, 1, 1]],
  ])('%s', (_, num_players, people, shown) => {
    // The host goes in last, so finding it first shows that the order comes from the code under
    // test.
    const faces = facesOf(new Meet(states, meet({ num_players, participants: [...people, host] })));
    const short = { 'empty-slot': () => 'o', 'count-left': (count?: number) => `+${count}` };
    const told = faces.map(({ count, referenceType }) =>
      typeof referenceType === 'number'
        ? referenceType
        : (short[referenceType as keyof typeof short]?.(count) ?? `${referenceType} ${count}`),
    );
    expect(told).toEqual(shown);
    expect(faces[0]!.id).toBe(host.id);
  });
});
