import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { Button, Colors, Images } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { CompetitionOverlay } from './CompetitionOverlay';
import { EntrantReview } from './EntrantReview';
import { StepNote } from './parts';

export default class ConfirmLockRegistrationCompetitionOverlay extends CompetitionOverlay {
  private readonly lock = new AsyncAction(async () => {
    const { app, competitions } = this.stores.services;
    // Never a toggle: another organiser may have locked it in the meantime.
    const { isSuccess } = await competitions.competition.onSwitchCompetitionLockRegistration(
      this.competitionId,
      true,
    );
    if (!isSuccess) return;
    app.ui.indicate(i18n.s('ConfirmLockRegistrationCompetitionOverlay:registration_locked'));
    await this.close();
  });

  protected renderPage(competition: Competition) {
    return (
      <EntrantReview
        competition={competition}
        title={i18n.s('competitions:lock_registration')}
        note={
          <StepNote
            picture={Images.freeAgent()}
            color={Colors.PALEYELLOW}
            text={i18n.s('ConfirmLockRegistrationCompetitionOverlay:registration_closed_note')}
          />
        }
        sections={[
          {
            heading: `${i18n.s('ConfirmLockRegistrationCompetitionOverlay:review_participants')} • ${competition.confirmedTeams.length}`,
            teams: competition.teams.filter((team) => team.isInDraw),
          },
        ]}
        footer={
          <Button
            label={i18n.s('ConfirmLockRegistrationCompetitionOverlay:confirm_lock_registration')}
            {...this.lock.button()}
          />
        }
        onBack={this.close}
      />
    );
  }
}
