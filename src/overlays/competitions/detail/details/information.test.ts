import { CompetitionFeeType, CompetitionParticipantType } from 'contract';
import { competitionWith, NOW, type Situation } from '../../../../../test/records/competitionSituations';
import { feeRows } from './information';

const fees = {
  fee_type: CompetitionFeeType.PerParticipant,
  fee_amount: 40,
  fee_early_bird_amount: 30,
  fee_free_agent_amount: 20,
  registration_early_bird_deadline: NOW,
};

test.each<[string, Situation, (number | null)[][]]>([
  [
    'all are set',
    {},
    [
      [30, 40],
      [null, 20],
    ],
  ],
  ['the fee was removed', { fee_type: null }, []],
  [
    'the early-bird deadline was deleted',
    { registration_early_bird_deadline: null },
    [
      [null, 40],
      [null, 20],
    ],
  ],
  ['teams became single players', { participant_type: CompetitionParticipantType.SinglePlayer }, [[30, 40]]],
])('the fees shown when %s', (_, situation, expected) => {
  const rows = feeRows(competitionWith({ ...fees, ...situation }));
  expect(rows.map(({ early, regular }) => [early, regular])).toEqual(expected);
});
