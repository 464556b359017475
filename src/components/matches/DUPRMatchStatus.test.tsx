/*
 * Renders a DUPR submission with a fixed time and checks the text that the player sees.
 */
import { render, screen } from '@testing-library/react-native';
import { DUPRIntegrationStatus, MatchIntegrationType } from 'contract';
import i18n from '~/common/i18n';
import { DUPRMatchStatus } from './DUPRMatchStatus';

test("the time of a submission is shown in the activity's time zone", async () => {
  i18n.init();
  // 20:30 UTC on 10 January is 3:30 on the 11th at UTC+7, so both day and hour must shift.
  const submission = {
    type: MatchIntegrationType.DUPR,
    status: DUPRIntegrationStatus.Submitted,
    externalId: null,
    createdBy: 0,
    createdAt: Date.parse('2031-01-10T20:30Z') / 1000,
  };
  await render(<DUPRMatchStatus match={{ integrations: [submission] }} timezone="Asia/Ho_Chi_Minh" />);
  expect(screen.getByText(/11.*3:30/)).toBeTruthy();
});
