import { action, observable } from 'mobx';
import i18n from '~/common/i18n';
import { Debouncer } from '~/common/utilities';
import { ClubCandidates, ClubPeoplePicker } from '~/components/activityForm';
import { BaseOverlay } from '~/components/base';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { CandidateCell } from './CandidateCell';
import { MeetRolesActionSheetComponent } from './MeetRolesActionSheetComponent';
import { RoleSelection } from './RoleSelection';

/** The page takes everything from the draft meet. */
interface RouteData {
  context: string;
  contextId: string;
  meetId: string;
}

/** Picks the hosts and coaches of the draft meet from its club. */
export default class UpsertMeetParticipantsOverlay extends BaseOverlay<RouteData> {
  private readonly meet = this.stores.states.meets.draftMeet;
  private readonly selection = this.meet && new RoleSelection(this.stores.states, this.meet);
  private readonly candidates = new ClubCandidates(this.meet?.groups[0]?.groupId ?? 0);
  @observable private accessor sheetUserId = 0;
  @observable private accessor isSheetOpen = false;

  /** The sheet stays for a moment, to show the new role. */
  private readonly returnToGrid = new Debouncer(
    action(() => {
      this.isSheetOpen = false;
      this.candidates.search = '';
    }),
    700,
    Infinity,
  );

  override async init(): Promise<void> {
    if (this.meet?.groupRef) await this.candidates.load();
  }

  override async destroy(): Promise<void> {
    this.returnToGrid.cancel();
  }

  private readonly openSheet = action((userId: number) => {
    this.returnToGrid.cancel();
    this.sheetUserId = userId;
    this.isSheetOpen = true;
  });

  override template() {
    const { selection } = this;
    if (!selection) return <UnavailablePageSharedComponent onBack={this.close} />;
    return (
      <ClubPeoplePicker
        title={i18n.s('UpsertMeetParticipantsOverlay:title')}
        emptyText={i18n.s('UpsertMeetParticipantsOverlay:empty_admin')}
        candidates={this.candidates}
        selection={selection}
        renderCell={(userId) => (
          <CandidateCell selection={selection} userId={userId} onPress={this.openSheet} />
        )}
        onPress={this.openSheet}
        onClose={this.close}
      >
        {this.sheetUserId > 0 && (
          <MeetRolesActionSheetComponent
            selection={selection}
            userId={this.sheetUserId}
            visible={this.isSheetOpen}
            onRoleChanged={() => this.returnToGrid.call()}
            onClose={() => (this.isSheetOpen = false)}
          />
        )}
      </ClubPeoplePicker>
    );
  }
}
