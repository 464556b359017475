import { CompetitionStatus, CompetitionTeamStatus } from 'contract';
import { observable } from 'mobx';
import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { Button, Colors, Images } from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { CelebrationCard, PictureDisc } from '../CelebrationCard';
import { revealCompetition } from '../detail/links';
import { vacancyOf } from '../participants/teamRoster';
import { CompetitionOverlay } from './CompetitionOverlay';
import { EntrantReview } from './EntrantReview';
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

  /** The start can't be undone without resetting everybody's matches, so nobody should be left out by mistake. */
  private sectionsOf(competition: Competition) {
    const { teams, confirmedTeams, isSinglePlayer } = competition;
    // Organizers may enter teams by name only.
    const isShort = (team: CompetitionTeam) =>
      competition.getApprovedMembers(team.id).length > 0 && vacancyOf(competition, team)?.isShort;
    const waiting = teams.filter(({ status }) => status === CompetitionTeamStatus.Pending);
    const short = isSinglePlayer ? [] : confirmedTeams.filter(isShort);
    return [
      {
        heading: `${i18n.s('ConfirmStartCompetitionOverlay:not_confirmed')} • ${waiting.length}`,
        teams: waiting,
      },
      {
        heading: `${i18n.s('ConfirmStartCompetitionOverlay:short_of_players')} • ${short.length}`,
        teams: short,
      },
    ].filter((section) => section.teams.length > 0);
  }

  protected renderPage(competition: Competition) {
    return (
      <>
        <EntrantReview
          competition={competition}
          title={i18n.s('competitions:start_competition')}
          note={
            <StepNote
              picture={Images.match()}
              color={Colors.GREEN}
              text={i18n.s('ConfirmStartCompetitionOverlay:format_finalized_note')}
            />
          }
          sections={this.sectionsOf(competition)}
          footer={
            <Button
              label={i18n.s('ConfirmStartCompetitionOverlay:confirm_start_competition')}
              {...this.start.button()}
            />
          }
          onBack={this.close}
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
      </>
    );
  }
}
