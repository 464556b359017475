// The global clock of React Native's tests counts whole milliseconds.
import { performance } from 'node:perf_hooks';
import type { PlayerRecord } from 'contract';
import { autorun } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { StoresStates } from '~/stores/StoresStates';
import { largeCompetition } from '../competitionRecords';
import { meet, participant } from '../meetRecords';

/**
 * An odd count has one middle: `RUNS >> 1` is 7, the eighth of the fifteen sorted times, with
 * seven on either side.
 */
const RUNS = 15;

/** The middle time of several runs, each on what `prepare` makes anew. */
function median<T>(prepare: () => T, work: (given: T) => void): number {
  // `prepare` runs before the clock starts, so its cost is not counted. `work` must be
  // synchronous, because a promise it returned would not be awaited.
  const times = Array.from({ length: RUNS }, () => {
    const given = prepare();
    const start = performance.now();
    work(given);
    return performance.now() - start;
  });
  // Without the comparison, `sort` would order the numbers as text, with 10 before 9.
  return times.sort((a, b) => a - b)[RUNS >> 1]!;
}

/** A line of the table, against reading the same text with `JSON.parse`. */
export function compare(what: string, records: unknown, merge: (records: any) => void): void {
  const text = JSON.stringify(records);
  const reading = median(
    () => text,
    (json) => JSON.parse(json),
  );
  // Parsing happens in `prepare`, which keeps it out of the merging time. Each run gets its own
  // objects, so a merge that keeps or changes them cannot affect the next run.
  const merging = median(() => JSON.parse(text), merge);
  // The last cell is the ratio: 30 ms of merging against 20 ms of reading gives 1.50.
  const cells = [
    what,
    `${merging.toFixed(1)} ms`,
    `${reading.toFixed(1)} ms, JSON.parse`,
    (merging / reading).toFixed(2),
  ];
  process.stdout.write(`| ${cells.join(' | ')} |\n`);
}

const times = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, index) => make(index));

test('replies are taken over', () => {
  // Participant ids run from 0 to 19,999 without a repeat, while the same 40 reference ids recur
  // in each meet.
  const meets = times(500, (id) =>
    meet({
      id: id + 1,
      hash: String(id),
      participants: times(40, (place) => participant({ id: id * 40 + place, reference_id: place + 1 })),
    }),
  );
  compare('500 new meets of 40 players', meets, (records) => new StoresStates().meets.merge(records));
  const states = new StoresStates();
  // The store gets a copy, because `compare` makes its text from `meets` afterwards and must find
  // them unchanged.
  states.meets.merge(JSON.parse(JSON.stringify(meets)));
  for (const held of states.meets.meets) void held.participants.length;
  // All runs merge into this one filled store. In the first comparison, each run also pays for
  // making a new one.
  compare('the same meets again, all changed', meets, (records) => states.meets.merge(records, true));

  const clubs = times(200, (id) => ({
    id: id + 1,
    name: `Club ${id}`,
    hash: String(id),
    hashes: { USERS: String(id) },
    user: { user_id: 7, status: 2 },
    users: times(60, (place) => ({ user_id: place + 1, status: 2, is_mute: false, joined_at: place })),
    tags: [],
    counts: { members: 60 },
  }));
  compare('200 clubs of 60 members', clubs, (records) => new StoresStates().groups.merge(records));
});

/**
 * Place 42 gives an id ending in 000000000042, sender 1 and a time 42 seconds after that of place
 * 0, so a higher place is a later message with a new id.
 */
const message = (place: number) => ({
  message_id: `00000000-0000-1000-8000-${String(place).padStart(12, '0')}`,
  type_id: 1,
  user_id: (place % 7) + 1,
  reply_to_id: null,
  content: `Message ${place} says that the courts are free at eight`,
  data: null,
  reactions: place % 5 ? {} : { heart: [1, 2] },
  attachments: [],
  actions: null,
  created_at: 1_700_000_000_000 + place * 1000,
  updated_at: null,
  deleted_at: null,
  deleted_by: null,
});

/** What a device holds after months of use. Saving it must fit between two drawings of the screen. */
test('the copies on the device are saved between two drawings', async () => {
  const FRAME = 1000 / 60;
  const states = new StoresStates();
  states.meets.merge(
    times(100, (id) =>
      meet({
        id: id + 1,
        participants: times(20, (place) => participant({ id: id * 20 + place, reference_id: place + 1 })),
      }),
    ),
  );
  states.players.merge(
    times(300, (id) => ({ user_id: id + 1, name: `Player ${id}`, last_seen: id }) as PlayerRecord),
  );
  const chats = times(100, (place) => `chat ${place}`);
  for (const id of chats) states.channels.getChannelById(id, { id, state: 3, messages: times(50, message) });
  states.channels.persistChannelIds = chats;

  const { locals } = Storage;
  locals.put(LocalsStorageKeys.AccessToken, 'token');
  for (const [what, state] of [
    ['100 meets of 20 players', states.meets],
    ['300 players', states.players],
    ['100 chats of 50 messages', states.channels],
  ] as const) {
    // `offlineSave` is called before each run but off the clock. Only `flush` is timed, and a last
    // cell below 1.00 means that it fits into one drawing.
    const took = median(
      () => void state.offlineSave(),
      () => locals.flush(),
    );
    process.stdout.write(
      `| saving ${what} | ${took.toFixed(1)} ms | ${FRAME.toFixed(1)} ms, one drawing | ${(took / FRAME).toFixed(2)} |\n`,
    );
  }
});

test('a conversation of 5,000 messages stays quick', () => {
  const messages = times(5000, message).reverse();
  const open = () => new StoresStates().channels.getChannelById('chat');
  compare('5,000 chat messages', messages, (records) => open().parseJson({ messages: records }));
  const channel = open();
  channel.parseJson({ messages });
  const start = performance.now();
  // Places 5000 to 5999 follow on from the 5,000 messages held, so each one is new and later than
  // the rest.
  for (let next = 5000; next < 6000; next++) channel.mergeMessagesJson([message(next)]);
  // The total is divided by the 1,000 messages. As the aim is 1 ms, the same number also serves as
  // the ratio.
  const each = (performance.now() - start) / 1000;
  process.stdout.write(
    `| one more of them, live | ${each.toFixed(2)} ms | 1 ms, the aim | ${each.toFixed(2)} |\n`,
  );
});

test('a busy tournament stays quick', () => {
  const cups = times(10, (place) => ({ ...largeCompetition(), id: `cup ${place}` }));
  compare('10 competitions of 64 teams and 500 matches', cups, (records) =>
    new StoresStates().competitions.merge(records),
  );
  const { competitions } = new StoresStates();
  competitions.merge(JSON.parse(JSON.stringify(cups)));
  for (const cup of competitions.competitions) for (const match of cup.matches) void match.UIResult;
  compare('the same again, with every match in view', cups, (records) => competitions.merge(records, true));

  const [cup] = competitions.competitions;
  const drawn: unknown[] = [];
  const views = [
    autorun(() => drawn.push([cup!.UIStatus, cup!.matches.length])),
    ...cup!.matches.map((match) => autorun(() => drawn.push(match.result))),
  ];
  // `autorun` runs once at creation, so `drawn` already has an entry for each view. Emptying it
  // here leaves only what the score change redraws.
  drawn.length = 0;
  cup!.matches[7]!.scores[0]!.parseJson({ team1_score: 12 });
  for (const close of views) close();
  const cells = [
    'one live score',
    `${drawn.length} redrawn`,
    `${views.length} views, a list and its matches`,
    (drawn.length / views.length).toFixed(3),
  ];
  process.stdout.write(`| ${cells.join(' | ')} |\n`);
  // A single entry proves that no other match ran again, and neither did the list's view, which
  // would have pushed an array.
  expect(drawn).toEqual([cup!.matches[7]!.result]);
});
