import type { Kudo } from '~/stores/kudos';
import { giversCaption, groupKudos } from './groupKudos';

const ME = 7;
const [serve, vibes] = [{ key: 'serve' }, { key: 'vibes' }];

const kudo = (kudoDimension: object | undefined, targetUserId: number, sourceId: number) =>
  ({ kudoDimension, targetUserId, sourceId }) as Kudo;

test('players stand by what they were praised for, the user first, then who was praised most', () => {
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
      praised: [
        { userId: ME, givers: [1] },
        { userId: 2, givers: [3, ME] },
        { userId: 1, givers: [2] },
      ],
    },
    { dimension: serve, praised: [{ userId: 1, givers: [2] }] },
  ]);
});

test.each([
  [[ME], 'You'],
  [[ME, 1, 2], 'You, +2'],
  [[1, 2, 3], 'x3'],
  [[], ''],
])('who gave it: %j reads "%s"', (givers, caption) =>
  expect(giversCaption({ userId: 1, givers }, ME, 'You')).toBe(caption),
);
