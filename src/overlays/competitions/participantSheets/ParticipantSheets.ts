import type { ExternalReferenceRecord } from 'contract';
import { action, computed, observable, observableRef } from 'mobx';
import stores from '~/stores';
import { failureText } from '~/stores/base/failureText';
import type {
  Competition,
  CompetitionParticipant,
  CompetitionTeam,
  CompetitionTeamMember,
} from '~/stores/competitions';
import {
  COMPETITION_PARTICIPANTS_MODAL_TYPE as Modal,
  COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal,
  COMPETITION_PARTICIPANTS_TABS as Tabs,
} from './keys';
import { RosterActions } from './RosterActions';
import type { Person } from './rules/facts';
import { canOnTeam, emptySlotActions, personActions, yourTeamActions } from './rules/permissions';

interface Host {
  competition: () => Competition | undefined;
  /** The active tab of the participants pane. */
  tabActive?: () => string;
  /** Called once a spot is reserved in a single-player competition, where it starts as pending. */
  onShowPendingTab?: () => void;
  isTeamDetail?: boolean;
}

interface Selection {
  member?: CompetitionTeamMember;
  participant?: CompetitionParticipant;
  team?: CompetitionTeam;
}

/** What every page of a sheet is given. */
export interface SheetProps {
  sheets: ParticipantSheets;
  competition: Competition;
}

/** Which sheet on a competition's people and teams is open, and whom it is about. `UpsertCompetitionModal` shows it. */
export class ParticipantSheets {
  @observable accessor modalVisible = false;
  @observable accessor modalType: Modal | null = null;
  @observable accessor subModalType: SubModal | null = null;
  @observable accessor freeAgentNotesModal = false;
  @observable accessor memberSelected: CompetitionTeamMember | null = null;
  @observable accessor participantSelected: CompetitionParticipant | null = null;
  @observable accessor teamSelected: CompetitionTeam | null = null;
  /** Counts the sheets that were opened, so that a late response leaves a newer sheet alone. */
  @observable accessor opening = 0;
  @observable accessor isBusy = false;
  /** Why the open sheet's last request failed. The sheet covers the app's own error banner. */
  @observable accessor error: string | undefined;
  /** What was typed in the open sheet, which is gone from the screen while another page covers its own. */
  @observableRef accessor typed: (ExternalReferenceRecord & { notes?: string }) | undefined;
  readonly host: Host;

  constructor(host: Host) {
    this.host = host;
  }

  get competition(): Competition | undefined {
    return this.host.competition();
  }

  get actions(): RosterActions {
    const { opening } = this;
    return new RosterActions(this.competition!, (response) => {
      if (opening === this.opening) this.error = failureText(response);
    });
  }

  @computed get person(): Person | undefined {
    const member = this.memberSelected;
    const participant = member ? member.participant : this.participantSelected;
    const isOnSpectatorTab = this.host.tabActive?.() === Tabs.Spectator;
    return participant ? { participant, member, isOnSpectatorTab } : undefined;
  }

  /** The person or team of the open sheet is gone, or the viewer may no longer act on them. */
  @computed get isObsolete(): boolean {
    const { competition, person, teamSelected: team } = this;
    if (!competition) return true;
    const hasTeam = team !== null && competition.getTeam(team.id) === team;
    switch (this.modalType) {
      case Modal.PlayerRoleSettings:
        if (!person || competition.getParticipant(person.participant.id) !== person.participant) return true;
        if (person.member && !competition.teamMembers.includes(person.member)) return true;
        if (this.subModalType === SubModal.FreeAgentAssignToTeam && !hasTeam) return true;
        return !personActions(competition, person).length;
      case Modal.YourTeamSettings:
        return !hasTeam || !yourTeamActions(competition, team).length;
      case Modal.EmptySlotOptions:
        return !hasTeam || !emptySlotActions(competition, team).length;
      case Modal.SetPool:
        return !hasTeam || !canOnTeam(competition, team, 'pool');
      default:
        return !competition.isUserAdmin || competition.isOver;
    }
  }

  @action private open(type: Modal, { member, participant, team }: Selection): void {
    this.beginOpening();
    this.memberSelected = member ?? null;
    this.participantSelected = participant ?? null;
    this.teamSelected = team ?? null;
    this.modalType = type;
    this.subModalType = null;
    this.modalVisible = true;
  }

  private beginOpening(): void {
    this.opening += 1;
    this.isBusy = false;
    this.error = undefined;
    this.typed = undefined;
  }

  /** Opens a sheet about the competition or the user's own team. */
  readonly onOpenModal = (type: Modal) => this.open(type, { team: this.competition?.userTeam });
  readonly onOpenYourTeamModal = (team: CompetitionTeam) => this.open(Modal.YourTeamSettings, { team });
  readonly onOpenSetPoolModal = (team: CompetitionTeam) => this.open(Modal.SetPool, { team });
  readonly onOpenEmptySlotModal = (team: CompetitionTeam) => this.open(Modal.EmptySlotOptions, { team });
  readonly onOpenMemberRolesModal = (member: CompetitionTeamMember) => this.openPerson({ member });
  readonly onOpenParticipantRolesModal = (participant: CompetitionParticipant) =>
    this.openPerson({ participant });

  private openPerson(selection: Selection): void {
    this.open(Modal.PlayerRoleSettings, selection);
    // The sheet shows their level and positions, which may have changed since the lists loaded.
    const userId = this.person?.participant.referenceId;
    if (userId) stores.services.players.getPlayersByUserIds([userId], true);
  }

  readonly onOpenSubModal = action((type: SubModal) => {
    this.beginOpening();
    this.subModalType = type;
  });

  readonly onOpenAddFreeAgentToTeam = action((team: CompetitionTeam) => {
    this.teamSelected = team;
    this.onOpenSubModal(SubModal.FreeAgentAssignToTeam);
  });

  readonly onCloseSubModal = action(() => {
    this.beginOpening();
    this.subModalType = null;
  });

  readonly onOpenFreeAgentNotesModal = action(() => {
    this.beginOpening();
    this.modalVisible = false;
    this.freeAgentNotesModal = true;
  });

  /** The page and the selection stay, because the sheet still shows while it slides out. */
  readonly onCloseModal = action(() => {
    this.modalVisible = false;
    this.freeAgentNotesModal = false;
  });

  /** Makes an option that closes the sheet before it acts. */
  closing(task: () => unknown): () => void {
    return () => {
      // The rows can still be tapped while the sheet slides out.
      if (!this.modalVisible) return;
      this.onCloseModal();
      void task();
    };
  }

  /** For switches and choices, of which several can be changed while the server is slow. */
  async change(task: () => Promise<boolean>, onDone?: () => void): Promise<void> {
    if (this.isBusy) await task();
    else await this.submit(task, onDone);
  }

  /** Makes an option that is busy until the server accepts, and then closes the sheet. */
  saving(task: () => Promise<boolean>): () => Promise<void> {
    return () => this.submit(task);
  }

  /** Keeps the sheet open until the server accepts, so that a failure loses nothing that was entered. */
  async submit(task: () => Promise<boolean>, onDone: () => void = this.onCloseModal): Promise<void> {
    if (this.isBusy) return;
    const { opening } = this;
    this.isBusy = true;
    this.error = undefined;
    try {
      if ((await task()) && opening === this.opening) onDone();
    } finally {
      if (opening === this.opening) this.isBusy = false;
    }
  }
}
