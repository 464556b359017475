import {
  MeetParticipantRequirementStatus,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetStatus,
} from '../../../contract/index.ts';
import {
  admit,
  checkLeaving,
  isFull,
  fillFromWaitlist,
  spotsKeptFree,
  statusOfGuest,
  type SpotEntry,
  type MeetCapacity,
} from './spots.ts';

const { Approved, Declined, Hold, Waitlist } = MeetParticipantStatus;
const SPOTS = 5;

const MEET: MeetCapacity = {
  status: 1,
  start_datetime: 1e6,
  end_datetime: 2e6,
  num_players: SPOTS,
  auto_approval: true,
  cancellation_threshold: null,
  slots: [],
  participants: [],
};
const PERSON: SpotEntry = {
  id: 1,
  reference_id: 5,
  reference_type: MeetParticipantType.User,
  status: Waitlist,
  slot: null,
  is_host: false,
  is_coach: false,
  is_referee: false,
  is_payment_collector: false,
  last_status_updated_at: 1,
};

const PLAYER = { isHost: false, isBlocked: false, gate: MeetParticipantRequirementStatus.Approved };

/** A seeded generator of pseudo-random integers. */
function numbersFrom(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (Math.imul(state, 1103515245) + 12345) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

test.each([1, 2, 3, 4, 5])(
  'in any order of joins and leaves, no spot is lost or given twice (run %i)',
  (seed) => {
    const random = numbersFrom(seed);
    let participants: SpotEntry[] = [];
    const meet = (): MeetCapacity => ({ ...MEET, participants });
    const change = (id: number, status: MeetParticipantStatus, now: number) => {
      participants = participants.map((entry) =>
        entry.id === id && entry.status !== status
          ? { ...entry, status, last_status_updated_at: now }
          : entry,
      );
    };

    for (let now = 1; now < 400; now++) {
      const person = random(12);
      const held = participants.find(({ id }) => id === person) ?? null;
      const wanted = { status: random(3) ? Approved : Declined, slot: null };
      const status = admit(meet(), held, wanted, PLAYER, now);
      if (held) change(person, status, now);
      else
        participants = [
          ...participants,
          { ...PERSON, id: person, reference_id: person, status, last_status_updated_at: now },
        ];
      const waiting = participants.filter((entry) => entry.status === Waitlist);
      const promoted = fillFromWaitlist(meet(), now);
      const longest = waiting.toSorted((a, b) => a.last_status_updated_at - b.last_status_updated_at);
      expect(promoted).toEqual(longest.slice(0, promoted.length).map(({ id }) => id));
      for (const id of promoted) change(id, Approved, now);

      const taken = participants.filter((entry) => entry.status === Approved).length;
      expect(taken).toBeLessThanOrEqual(SPOTS);
      expect(isFull(meet()) || participants.every((entry) => entry.status !== Waitlist)).toBe(true);
    }
  },
);

test('nobody moves up once the meet has begun or is canceled, and nobody joins once it is over', () => {
  const meet = { ...MEET, participants: [PERSON] };
  expect([MEET.start_datetime - 1, MEET.start_datetime].map((now) => fillFromWaitlist(meet, now))).toEqual([
    [1],
    [],
  ]);
  expect(fillFromWaitlist({ ...meet, status: MeetStatus.Cancelled }, 1)).toEqual([]);
  const join = () => admit(MEET, null, { status: Approved, slot: null }, PLAYER, MEET.end_datetime);
  expect(join).toThrow();
});

test('whoever has a block with a host can only decline', () => {
  const answer = (status: MeetParticipantStatus) => () =>
    admit(MEET, null, { status, slot: null }, { ...PLAYER, isBlocked: true }, 1);
  expect(answer(Declined)()).toBe(Declined);
  for (const status of [Approved, MeetParticipantStatus.Maybe]) expect(answer(status)).toThrow();
});

test('a guest moves up only after the player who brings them', () => {
  const guest = {
    ...PERSON,
    id: 2,
    reference_type: MeetParticipantType.PlusOne,
    last_status_updated_at: 0,
  };
  const meet = { ...MEET, participants: [guest, PERSON] };
  expect([1, 2].map((num_players) => fillFromWaitlist({ ...meet, num_players }, 1))).toEqual([[1], [1, 2]]);
});

test('nobody moves to a full tee time, not even through a host', () => {
  const [early, late] = [7, 8];
  const four = [2, 3, 4, 5].map((id) => ({ ...PERSON, id, status: Approved, slot: early }));
  const golfer = { ...PERSON, status: Approved, slot: late };
  const meet = { ...MEET, num_players: 8, slots: [early, late], participants: [golfer, ...four] };
  const move = (entry: SpotEntry, isHost: boolean) =>
    admit(meet, entry, { status: Approved, slot: early }, { ...PLAYER, isHost }, 1);
  expect(() => move(golfer, false)).toThrow();
  expect([move(golfer, true), move(four[0]!, false)]).toEqual([Hold, Approved]);
});

test('whom a host has put on hold only gets another spot, at their own tee time', () => {
  const [early, late] = [7, 8];
  const golfer = (id: number, slot: number, status: MeetParticipantStatus = Approved) => ({
    ...PERSON,
    id,
    slot,
    status,
    last_status_updated_at: id,
  });
  // There is one free spot at the early tee time, and two wait there. The late one is full.
  const waiting = [golfer(1, early, Hold), golfer(2, early, Hold), golfer(3, late, Hold)];
  const players = [4, 5, 6].map((id) => golfer(id, early));
  const others = [7, 8, 9, 10].map((id) => golfer(id, late));
  const before = { ...MEET, num_players: 8, slots: [early, late] };
  const kept = spotsKeptFree({ ...before, participants: [...waiting, ...players, ...others] }, 1);
  const fill = (participants: SpotEntry[]) => fillFromWaitlist({ ...before, participants }, 1, kept);
  expect(fill([...waiting, ...players, ...others])).toEqual([]);
  expect(fill([...waiting, ...players.slice(1), ...others])).toEqual([1]);
  expect(fill([...waiting, ...players, ...others.slice(1)])).toEqual([3]);
});

test('the cancellation limit counts from the start', () => {
  const meet = { ...MEET, cancellation_threshold: 100 };
  const leave = (now: number) => () => checkLeaving(meet, { ...PERSON, status: Approved }, false, now);
  expect(leave(MEET.start_datetime - 101)).not.toThrow();
  expect(leave(MEET.start_datetime - 99)).toThrow();
});

test('a guest is waitlisted and removed along with the player who brings them', () => {
  const guest = { ...PERSON, id: 2, reference_type: MeetParticipantType.PlusOne, status: Approved };
  const becomes = (status: MeetParticipantStatus) => statusOfGuest(guest, { ...PERSON, status });
  expect([Approved, Waitlist, Declined].map(becomes)).toEqual([Approved, Waitlist, null]);
  expect(statusOfGuest(guest, { ...PERSON, status: Declined, is_host: true })).toBe(Approved);
  expect(statusOfGuest(guest, undefined)).toBeNull();
});
