import { MeetParticipantRequirementStatus, MeetSportLevelBasis, MeetSportLevelGateType } from '../meets.ts';
import {
  getDUPRRequirementStatus,
  getParticipantLevelRequirementStatus,
  getPlayerRestrictionStatus,
  strictest,
} from './joinGates.ts';

const { Approved, RequestOnly, Denied } = MeetParticipantRequirementStatus;
const { Guidance, AutoApprove, Strict } = MeetSportLevelGateType;

test.each([
  // gate type, auto-approval, rating, outcome
  [Strict, true, null, Denied],
  [Strict, true, 2.9, Denied],
  [Strict, true, 3, Approved],
  [Strict, false, 4, RequestOnly],
  [Strict, true, 4.5, Denied],
  [AutoApprove, false, 3.5, Approved],
  [AutoApprove, true, null, RequestOnly],
  [AutoApprove, true, 4.5, RequestOnly],
  [Guidance, true, 6, Approved],
  [Guidance, false, 3.5, RequestOnly],
])(
  'level gate %s from 3 to 4, auto-approval %s, rating %s',
  (sportLevelGateType, autoApproval, rating, outcome) => {
    const range = { minSportLevelValue: 3, maxSportLevelValue: 4 };
    const gate = { sportLevelGateType, autoApproval, ...range };
    const rated = { selfRatingValue: 3.5, duprSingles: null, duprDoubles: rating };
    const sportLevelBasis = MeetSportLevelBasis.DUPRDoubles;
    expect(getParticipantLevelRequirementStatus({ ...gate, sportLevelBasis }, rated)).toBe(outcome);
  },
);

test('a meet without a level basis goes by the self-rating', () => {
  const gate = { sportLevelBasis: null, autoApproval: true, minSportLevelValue: 3, maxSportLevelValue: 4 };
  const outcome = (sportLevelGateType: MeetSportLevelGateType, selfRatingValue: number) => {
    const ratings = { selfRatingValue, duprSingles: null, duprDoubles: null };
    return getParticipantLevelRequirementStatus({ ...gate, sportLevelGateType }, ratings);
  };
  expect([outcome(Strict, 3), outcome(Strict, 5)]).toEqual([Approved, Denied]);
  expect([outcome(AutoApprove, 3), outcome(AutoApprove, 5)]).toEqual([Approved, RequestOnly]);
});

test('a strict level gate without bounds admits everyone', () => {
  const gate = { sportLevelGateType: Strict, sportLevelBasis: MeetSportLevelBasis.SelfRating };
  const unrated = { selfRatingValue: null, duprSingles: null, duprDoubles: null };
  const open = { ...gate, autoApproval: true, minSportLevelValue: 0, maxSportLevelValue: null };
  expect(getParticipantLevelRequirementStatus(open, unrated)).toBe(Approved);
});

test.each([
  [null, true, false, Approved],
  [{ duprSubmit: false, duprAccount: Strict }, false, false, RequestOnly],
  [{ duprSubmit: true, duprAccount: Strict }, true, false, Denied],
  [{ duprSubmit: true, duprAccount: Strict }, true, true, Approved],
  [{ duprSubmit: true, duprAccount: Guidance }, true, false, RequestOnly],
])('account gate %j, auto-approval %s, linked %s', (config, autoApproval, isLinked, outcome) => {
  expect(getDUPRRequirementStatus(config, autoApproval, isLinked)).toBe(outcome);
});

test.each([
  [{ gender: 'C' }, { gender: 'N' }, Approved],
  [{ gender: 'F' }, { gender: 'F', ageGroup: 'S' }, Approved],
  [{ gender: 'F' }, { gender: 'N' }, RequestOnly],
  [{ gender: null, ageGroup: 'S' }, { gender: 'M', ageGroup: 'A' }, RequestOnly],
  [{ gender: 'M' }, { gender: null }, Approved],
] as const)('a meet for %j and a player %j', (meet, player, outcome) => {
  expect(getPlayerRestrictionStatus(meet, player)).toBe(outcome);
});

test('the strictest gate decides', () => {
  expect(strictest(Approved, Denied, RequestOnly)).toBe(Denied);
  expect(strictest()).toBe(Approved);
});
