/*
 * Checks when a saved answer may close the availability sheet: only while the same participant's
 * sheet is open and no form has replaced it.
 */
import type { CompetitionMatch, CompetitionParticipant } from '~/stores/competitions';
import { AvailabilitySettingModel } from './AvailabilitySettingModel';
import type { ReservedSpotForm } from './ReservedSpotForm';

test('an answer that is saved late closes neither the next sheet nor a form', () => {
  const sheet = new AvailabilitySettingModel();
  // Two separate empty objects are enough, because the model compares participants by identity and
  // reads nothing from them.
  const [ida, omar] = [{}, {}] as CompetitionParticipant[];
  const open = (participant?: CompetitionParticipant) => sheet.open({} as CompetitionMatch, participant);
  const staysOpenAfterAnswerOf = (participant?: CompetitionParticipant) => {
    sheet.closeAfterAnswer(participant!);
    return sheet.isVisible;
  };
  open(omar);
  expect(staysOpenAfterAnswerOf(ida)).toBe(true);
  sheet.form = {} as ReservedSpotForm;
  expect(staysOpenAfterAnswerOf(omar)).toBe(true);
  open(omar);
  expect(staysOpenAfterAnswerOf(omar)).toBe(false);
});
