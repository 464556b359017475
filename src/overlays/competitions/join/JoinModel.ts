/*
 * Holds the state of the join page and carries out its requests. The components set the flags and
 * notes or call the methods, and the server's answer decides whether the page stays or leaves for
 * the competition. Requests made from a team's card go through whileBusy, which blocks that team
 * and no other. An accepted invitation reloads the competition first and leaves only after its
 * message has gone.
 */
import { CompetitionParticipantRole as Role, CompetitionTeamMemberStatus as Status } from 'contract';
import { observable, observableRef } from 'mobx';
import i18n from '~/common/i18n';
import { timeout } from '~/common/utilities';
import { BaseComponentModel, type BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { editableCopy } from '~/stores/base';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { joinAsSpectator, saveOwnParticipant } from '../detail/joining';
import { revealCompetition } from '../detail/links';
import { ownMembership } from './rules';

/** "Join" turns into "Requested", which cancels. The pause keeps a repeated tap from undoing the first one. */
const CARD_PAUSE = 1500;

/** The ways into a team competition. */
export class JoinModel extends BaseComponentModel {
  @observable accessor isWritingNotes = false;
  @observable accessor notes = '';
  /** The team whose invitation menu is open. It stays set while the menu slides out. */
  @observableRef accessor teamSelected: CompetitionTeam | undefined;
  @observable accessor isMenuOpen = false;
  /** Kept here, because the list recycles its cards. */
  readonly busyTeamIds = observable.set<string>();
  readonly competition: Competition;
  private readonly page: BaseOverlay;

  constructor(competition: Competition, page: BaseOverlay) {
    super();
    this.competition = competition;
    this.page = page;
  }

  /**
   * Only a successful join leaves the page. After a failure the user stays where they were, with
   * the notes still filled in.
   */
  readonly join = new AsyncAction(async (role: 'freeAgent' | 'spectator') => {
    const hasJoined = role === 'spectator' ? joinAsSpectator(this.competition) : this.joinAsFreeAgent();
    if (await hasJoined) await this.showCompetition();
  });

  readonly showCompetition = async (): Promise<void> => {
    // The competition is revealed while this page is still open, and the page closes after that.
    await revealCompetition(this.page, this.competition.id);
    await this.page.close();
  };

  readonly showOwnTeam = async (): Promise<void> => {
    // An admin is taken to the pending participants, others to the tab of their own team.
    const { id, isUserAdmin } = this.competition;
    await revealCompetition(
      this.page,
      id,
      'participants',
      isUserAdmin ? 'participants_pending' : 'your_team',
    );
    await this.page.close();
  };

  /** Runs when the message goes away, also by itself. By then the user may have left the page. */
  private readonly leaveForOwnTeam = (): void => {
    // Asks whether the page is still open, not whether it is on top. If the user has opened a
    // profile above it, the change still takes place beneath that profile.
    if (this.stores.states.navigation.openOverlays.includes(this.page)) void this.showOwnTeam();
  };

  readonly createTeam = () =>
    this.stores.services.navigation.post(
      `/overlays/competitions/upsert-competition-team/${this.competition.id}/create`,
    );

  readonly replaceWithEditor = async (): Promise<void> => {
    // Opens the editor before closing this page.
    await this.createTeam();
    await this.page.close();
  };

  openMenu(team: CompetitionTeam): void {
    // The team is set first, so the menu is not opened without one.
    this.teamSelected = team;
    this.isMenuOpen = true;
  }

  requestToJoin(team: CompetitionTeam): Promise<void> {
    // An admin joins as an approved member, while others leave a request for the team to answer.
    const { id, isUserAdmin } = this.competition;
    const member = {
      player_id: this.stores.states.user.userId!,
      status: isUserAdmin ? Status.Approved : Status.Requested,
    };
    return this.whileBusy(team, () => this.teamMembers.addTeamMembers(id, team.id, [member]));
  }

  async cancelRequest(team: CompetitionTeam): Promise<void> {
    const { id, userParticipant: own } = this.competition;
    // The request is deleted by the id of the user's participant. Without a participant there is
    // nothing to cancel.
    if (own) await this.whileBusy(team, () => this.teamMembers.deleteTeamMember(id, team.id, own.id));
  }

  accept(team: CompetitionTeam): Promise<void> {
    // answer includes the reload, so the card stays busy until the new membership has been loaded.
    return this.whileBusy(team, () => this.answer(team, Status.Approved));
  }

  async answer(team: CompetitionTeam, status: Status): Promise<void> {
    const { competition, stores } = this;
    const member = ownMembership(competition, team);
    // The membership may have gone since the card or the menu was drawn. Then nothing is sent.
    if (!member) return;
    const answer = Object.assign(editableCopy(member), { status });
    const { isSuccess } = await this.teamMembers.updateTeamMember(competition.id, team.id, answer);
    if (!isSuccess) return;
    // Runs after a decline as well, so the card shows the new status in both cases. Only an
    // approval goes on to the message and the team.
    await this.reload();
    if (status !== Status.Approved) return;
    stores.services.app.ui.indicate(i18n.s('JoinCompetitionOverlay:accepted'), this.leaveForOwnTeam);
  }

  private async joinAsFreeAgent(): Promise<boolean> {
    const { competition, notes } = this;
    const { isSuccess } = await saveOwnParticipant(
      competition,
      Status.Approved,
      Role.FreeAgent,
      notes.trim(),
    );
    // Returning before the flag is cleared keeps the popup open with its text.
    if (!isSuccess) return false;
    this.isWritingNotes = false;
    // The server takes a new free agent out of their withdrawn team.
    if (competition.userTeam) await this.reload();
    this.stores.services.app.ui.indicate(i18n.s('CompetitionDetailFooterComponent:joined_free_agent'));
    return true;
  }

  private async whileBusy({ id }: CompetitionTeam, request: () => Promise<unknown>): Promise<void> {
    // A second tap on the same team is dropped, not queued. The id goes into the set before the
    // first await, so two quick taps cannot both get past this check.
    if (this.busyTeamIds.has(id)) return;
    this.busyTeamIds.add(id);
    try {
      await request();
      // The team stays blocked for another 1500 ms after the answer, while the button may already
      // offer the opposite action. A request that throws skips the pause, and the finally block
      // releases the team either way.
      await timeout(CARD_PAUSE);
    } finally {
      this.busyTeamIds.delete(id);
    }
  }

  private reload() {
    return this.stores.services.competitions.competition.loadCompetitionById(this.competition.id);
  }

  private get teamMembers() {
    return this.stores.services.competitions.teamMember;
  }
}
