import { CompetitionStatus } from 'contract';
import { observable } from 'mobx';
import i18n from '~/common/i18n';
import { AsyncAction, FormFrame } from '~/components/forms';
import { Button, Colors, Images, OverlayHeader } from '~/components/ui';
import { CelebrationCard, PictureDisc } from '../CelebrationCard';
import { revealCompetition } from '../detail/links';
import { CompetitionOverlay } from './CompetitionOverlay';
import { StepNote } from './parts';

export default class ConfirmStartCompetitionOverlay extends CompetitionOverlay {
  @observable private accessor modalVisible = false;

  private readonly start = new AsyncAction(async () => {
    const { competition } = this.stores.services.competitions;
    const { isSuccess } = await competition.updateCompetitionStatus(
      CompetitionStatus.Started,
      this.competitionId,
    );
    this.modalVisible = isSuccess;
  });

  private readonly onCloseModal = () => {
    this.modalVisible = false;
    void this.close();
  };

  /** A competition can also be started from a match opened on Home, with no detail page beneath. */
  private readonly onCompetitionMatches = async () => {
    this.modalVisible = false;
    await revealCompetition(this, this.competitionId, 'matches');
    await this.close();
  };

  protected renderPage() {
    return (
      <FormFrame
        header={
          <OverlayHeader
            title={i18n.s('competitions:start_competition')}
            showBackButton
            shadow={false}
            onBack={this.close}
          />
        }
        footer={
          <Button
            label={i18n.s('ConfirmStartCompetitionOverlay:confirm_start_competition')}
            {...this.start.button()}
          />
        }
      >
        <StepNote
          picture={Images.match()}
          color={Colors.GREEN}
          text={i18n.s('ConfirmStartCompetitionOverlay:format_finalized_note')}
        />
        <CelebrationCard
          visible={this.modalVisible}
          badge={<PictureDisc picture={Images.flair()} color={Colors.BLUE} />}
          title={i18n.s('ConfirmStartCompetitionOverlay:your_competition_has_started')}
          onClose={this.onCloseModal}
        >
          <Button
            label={i18n.s('CompetitionDetailFooterComponent:see_matches')}
            fullWidth={false}
            onPress={this.onCompetitionMatches}
          />
        </CelebrationCard>
      </FormFrame>
    );
  }
}
