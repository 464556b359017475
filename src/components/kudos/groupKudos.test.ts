import type { Kudo } from '~/stores/kudos';
import { giversCaption, groupKudos } from './groupKudos';

const ME = 7;
const [serve, vibes] = [{ key: 'serve' }, { key: 'vibes' }];

const kudo = (kudoDimension: object | undefined, targetUserId: number, sourceId: number | null) =>
  ({ kudoDimension, targetUserId, sourceId }) as Kudo;

test('recipients are grouped by dimension: the user first, then by number of kudos', () => {
  const groups = groupKudos(
    [
      kudo(serve, 1, 2),
      kudo(vibes, 1, 2),
      kudo(vibes, 2, 3),
      kudo(vibes, 2, ME),
      kudo(undefined, 2, 3),
      kudo(vibes, ME, 1),
    ],
    ME,
  );
  expect(groups).toEqual([
    {
      dimension: vibes,
      recipients: [
        { userId: ME, givers: [1], count: 1 },
        { userId: 2, givers: [3, ME], count: 2 },
        { userId: 1, givers: [2], count: 1 },
      ],
    },
    { dimension: serve, recipients: [{ userId: 1, givers: [2], count: 1 }] },
  ]);
});

test('without a user to put first, every kudo counts and ties keep their order', () => {
  const kudos = [
    kudo(serve, 1, 2),
    kudo(serve, ME, 2),
    kudo(serve, 3, null),
    kudo(serve, 3, 1),
    kudo(serve, 1, 2),
  ];
  const counts = groupKudos(kudos)[0]!.recipients.map(({ userId, count }) => [userId, count]);
  expect(counts).toEqual([
    [1, 2],
    [3, 2],
    [ME, 1],
  ]);
});

test.each([
  [[ME], 'You'],
  [[ME, 1, 2], 'You, +2'],
  [[1, 2, 3], 'x3'],
  [[], ''],
])('the caption for givers %j is "%s"', (givers, caption) =>
  expect(giversCaption({ givers }, ME, 'You')).toBe(caption),
);
