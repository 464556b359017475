/*
 * Shows the people of a club so that the user can choose who takes part in a draft schedule. The
 * draft is looked up by the schedule id in the route, and one selection over it is shared by the
 * list, its tiles and the roles sheet. Pressing a person, in the picker or on a tile, stores that
 * person's id and opens the sheet, which works on the same selection.
 */
import { action, observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { ClubCandidates, ClubPeoplePicker } from '~/components/activityForm';
import { BaseOverlay } from '~/components/base';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { draftWithId } from '../loadSchedule';
import { SchedulePerson } from '../SchedulePerson';
import { ParticipantSelection } from './ParticipantSelection';
import { ScheduleParticipantRolesActionSheet } from './ScheduleParticipantRolesActionSheet';

interface TileProps {
  selection: ParticipantSelection;
  userId: number;
  onPress: (userId: number) => void;
}

/** Observes only its own person's roles, so that a change re-renders one tile. */
const ScheduleMemberTile = observer(({ selection, ...person }: TileProps) => {
  // Undefined for someone who is not in the selection; the tile then gets no remove handler
  // either.
  const roles = selection.roles.get(person.userId);
  return (
    <SchedulePerson
      {...person}
      roles={roles}
      showsPlayerBadge={selection.isManaged}
      onRemove={roles && selection.remove}
    />
  );
});

/** Picks who is entered into every meet of the draft schedule, and in which roles. */
export default class UpsertScheduleParticipantsOverlay extends BaseOverlay<{
  contextId: string;
  scheduleId?: string;
}> {
  private readonly schedule = draftWithId(this.route.data.scheduleId);
  /**
   * Initializers run from top to bottom, so the draft must be set above this line. Without a draft
   * the selection is falsy too, and template() shows the unavailable page.
   */
  private readonly selection = this.schedule && new ParticipantSelection(this.stores.states, this.schedule);
  private readonly candidates = new ClubCandidates(Number(this.route.data.contextId));
  /**
   * Zero means nobody was pressed yet, and the sheet is not mounted. Closing keeps the id, so the
   * sheet stays mounted with visible set to false.
   */
  @observable private accessor userIdSelected = 0;
  @observable private accessor actionSheetVisible = false;
  /**
   * Serves as the sheet's key: each opening raises it, so React mounts a fresh sheet without state
   * from the last one, even for the same person.
   */
  @observable private accessor sheetOpenings = 0;

  override async init(): Promise<void> {
    if (this.schedule) await this.candidates.load();
  }

  private readonly onOpenActionSheet = action((userId: number) => {
    this.userIdSelected = userId;
    this.sheetOpenings += 1;
    this.actionSheetVisible = true;
  });

  private readonly onCloseActionSheet = action(() => {
    this.actionSheetVisible = false;
    this.candidates.search = '';
  });

  override template() {
    const { selection } = this;
    if (!selection) return <UnavailablePageSharedComponent onBack={this.close} />;
    return (
      <ClubPeoplePicker
        title={i18n.s('common:participants')}
        emptyText={i18n.s('UpsertScheduleOverlay:need_at_least_1_host')}
        candidates={this.candidates}
        selection={selection}
        renderCell={(userId) => (
          <ScheduleMemberTile selection={selection} userId={userId} onPress={this.onOpenActionSheet} />
        )}
        onPress={this.onOpenActionSheet}
        onClose={this.close}
      >
        {this.userIdSelected > 0 && (
          <ScheduleParticipantRolesActionSheet
            key={this.sheetOpenings}
            selection={selection}
            userId={this.userIdSelected}
            visible={this.actionSheetVisible}
            onClose={this.onCloseActionSheet}
          />
        )}
      </ClubPeoplePicker>
    );
  }
}
