import { MeetParticipantStatus, MeetSportLevelBasis, MeetSportLevelGateType } from 'contract';
import { statusForGuest } from './requestGuest';

const { Approved, Hold, Requested, Waitlist } = MeetParticipantStatus;
const { AutoApprove, Strict } = MeetSportLevelGateType;
const [BEGINNER, EXPERT] = [1, 2];

const meet = {
  autoApproval: true,
  isFull: false,
  isGolfTeeTime: false,
  minSportLevelValue: 3,
  maxSportLevelValue: null,
  sport: {
    levels: [
      { id: BEGINNER, value: 1 },
      { id: EXPERT, value: 5 },
    ],
  },
  sportLevelBasis: MeetSportLevelBasis.SelfRating,
  sportLevelGateType: AutoApprove,
} as Parameters<typeof statusForGuest>[0];

test.each([
  ['gets a place', {}, EXPERT, Approved],
  ['waits for one', { isFull: true }, EXPERT, Waitlist],
  ['waits for a tee time', { isFull: true, isGolfTeeTime: true }, EXPERT, Hold],
  ['is asked for where hosts decide', { autoApproval: false }, EXPERT, Requested],
  ['of another level is asked for', { isFull: true }, BEGINNER, Requested],
  ['of another level stays out of a strict meet', { sportLevelGateType: Strict }, BEGINNER, null],
])('a guest %s', (_, rules, level, status) =>
  expect(statusForGuest({ ...meet, ...rules }, level)).toBe(status),
);
