/*
 * Carries out the competition actions that a user starts from the interface, and reports their
 * success by a message or an event to the open page. The actions with a dialog first look the
 * competition up in the cache and quietly stop when it is missing. Their requests are sent from
 * the confirm callback, so these methods resolve without waiting for the user's answer. The
 * requests themselves are left to the other competition services.
 */
import { CompetitionParticipantType, CompetitionStatus, startObstacle } from 'contract';
import { type APIResponse, nothingToSend } from '~/common/http';
import i18n from '~/common/i18n';
import { timeout } from '~/common/utilities';
import { CompetitionChangeServices } from './CompetitionChangeServices';

/** Milliseconds for the dialog to close before the next one appears. */
const CLOSING = 100;
/**
 * Milliseconds between the accepted end and the event that tells the open page about it.
 */
const AFTER_THE_END = 500;

/**
 * Competition actions that ask for confirmation first. The services that they call show errors; this class
 * shows only success messages.
 */
export class CompetitionUIServices extends CompetitionChangeServices {
  private get root() {
    return this.services.competitions;
  }

  async onReopenRegistration(competitionId: string): Promise<void> {
    const response = await this.root.competition.onSwitchCompetitionLockRegistration(competitionId, false);
    if (response.isSuccess) this.services.app.ui.indicate(i18n.s('competitions:registration_open'));
  }

  async onLeaveCompetition(competitionId: string, onLeft?: () => unknown): Promise<void> {
    if (!this.find(competitionId)) return;
    this.services.app.ui.confirm({
      body: i18n.s('competitions:leave_competition.prompt'),
      yes: i18n.s('common:leave'),
      no: i18n.s('common:maybe_not'),
      onConfirm: async () => {
        const response = await this.leave(competitionId);
        // A user who was removed while the dialog was open also counts as having left.
        if (!response.isSuccess) return;
        this.services.app.ui.indicate(i18n.s('competitions:left_competition'));
        await onLeft?.();
      },
    });
  }

  /**
   * Reads the competition again, since the user's participation may have changed while the dialog
   * was open.
   */
  private async leave(competitionId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const { userParticipant, userTeam } = competition ?? {};
    const isAlone = competition?.participantType === CompetitionParticipantType.SinglePlayer;
    // In a single-player competition the user's own team is deleted, even if a participant record
    // exists. In the other types the participant is deleted and the team is left alone.
    if (isAlone && userTeam) return this.root.team.deleteCompetitionTeam(competitionId, userTeam.id);
    // A competition that has left the cache ends here too, because both values are then undefined.
    if (!userParticipant) return nothingToSend();
    return this.root.participant.deleteParticipant(competitionId, userParticipant.id);
  }

  async onDeleteCompetition(competitionId: string): Promise<void> {
    if (!this.find(competitionId)) return;
    const { ui } = this.services.app;
    ui.confirm({
      body: i18n.s('competitions:delete_competition.prompt'),
      yes: i18n.s('common:delete'),
      onConfirm: async () => {
        ui.toggleLoader(true);
        // The loader is switched off in `finally`, since it would otherwise stay on screen if the
        // deletion threw.
        try {
          const { isSuccess } = await this.root.competition.deleteCompetition(competitionId);
          if (isSuccess) ui.indicate(i18n.s('competitions:delete_competition.success'));
        } finally {
          ui.toggleLoader(false);
        }
      },
    });
  }

  async onEndCompetition(competitionId: string): Promise<void> {
    if (!this.find(competitionId)) return;
    this.services.app.ui.confirm({
      body: i18n.s('competitions:end_competition.prompt'),
      delay: CLOSING,
      onConfirm: async () => {
        const response = await this.root.competition.updateCompetitionStatus(
          CompetitionStatus.Ended,
          competitionId,
        );
        // After a failure the page gets no event and stays as it is.
        if (!response.isSuccess) return;
        await timeout(AFTER_THE_END);
        await this.emitToPage(competitionId, { key: 'end' });
      },
    });
  }

  async onReopenCompetition(competitionId: string): Promise<void> {
    if (!this.find(competitionId)) return;
    this.services.app.ui.confirm({
      body: i18n.s('competitions:reopen_competition.prompt'),
      // Reopening sets the same status as starting, so `updateCompetitionStatus` waits for unsaved
      // changes here as well and can answer with a cancelled response.
      onConfirm: () =>
        this.root.competition.updateCompetitionStatus(CompetitionStatus.Started, competitionId),
    });
  }

  /** Opens the page that confirms the start, or shows what prevents it. */
  async onStartCompetition(competitionId: string): Promise<void> {
    const competition = this.find(competitionId);
    if (!competition) return;
    // The result is also the last part of the translation key below, so each obstacle needs a text
    // under `competitions:errors`.
    const obstacle = startObstacle({ draw_format: competition.drawFormat }, competition.confirmedTeams);
    if (!obstacle)
      return this.services.navigation.post(
        `/overlays/competitions/confirm-start-competition/${competitionId}`,
      );
    // Sent to the page only if the user confirms; it names the tab and subtab with the confirmed
    // teams.
    const place = { key: 'navigate', tab: 'participants', subtab: 'teams_confirmed' };
    this.services.app.ui.confirm({
      body: i18n.s(`competitions:errors.${obstacle}`),
      yes: i18n.s('common:review'),
      onConfirm: () => this.emitToPage(competitionId, place),
    });
  }

  /** Emits an app bus event to the competition's open page. */
  private emitToPage(competitionId: string, message: object): Promise<void> {
    return this.states.app.bus.emit(`competitions/${competitionId}`, message);
  }
}
