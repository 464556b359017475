import { AssignmentMeetParticipantType, MeetParticipantStatus, MeetParticipantType } from 'contract';
import { action, observable, observableRef, runInAction } from 'mobx';
import { Colors } from '~/common/colors';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { BaseComponentModel } from '~/components/base';
import { isDropInTime } from '~/components/participants';
import type { AlertButton } from '~/components/ui';
import { shareText } from '~/platform/share';
import { failureText } from '~/stores/base/failureText';
import type { NewParticipant } from '~/stores/meets/participants/MeetParticipantServices';
import type { Player } from '~/stores/players';
import { type ReservedSpot } from '../UpsertReservedSpotComponent';
import { SORT_TYPE } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';
import { externalReferenceOf } from '../sheet/sheetRules';
import { BulkSelection } from './BulkSelection';
import { participantListText } from './participantListText';

export type OptionsType = 'host' | 'empty-slot' | 'request-plus-one';
export type SubOptionsType = 'ReserveSpot' | 'ListClubMembers' | 'AddOutsider' | 'BulkActions';

const { Approved, Waitlist } = MeetParticipantStatus;
/** iOS shows no share sheet while another sheet is still leaving. */
const SHEET_LEAVES = 200;

const text = (key: string, values?: Record<string, string>) =>
  i18n.s(`MeetDetailParticipantsComponent:${key}`, values);

/** The host options sheet: its pages, what was entered in them, and the requests they end in. */
export class HostOptions extends BaseComponentModel {
  readonly tab: ParticipantsTab;
  @observable accessor visible = false;
  @observable accessor type: OptionsType = 'host';
  @observable accessor subType: SubOptionsType | null = null;
  @observableRef accessor spot: ReservedSpot = {};
  /** The same for all attempts to reserve a spot for this person. */
  private draft = {};
  /** Set while the bulk page is open. */
  @observableRef accessor bulk: BulkSelection | null = null;
  /** Set while the host is asked where a spot in a full meet goes. */
  @observableRef accessor fullAlertButtons: AlertButton[] | null = null;
  /** The error of the last request. */
  @observable accessor error: string | undefined = undefined;

  constructor(tab: ParticipantsTab) {
    super();
    this.tab = tab;
  }

  get allowAddDroppin(): boolean {
    return isDropInTime(this.tab.meet, this.tab.now);
  }

  get isSpotValid(): boolean {
    const { meet } = this.tab;
    const { name, gender, age } = this.spot;
    return !((this.allowAddDroppin && !name?.trim()) || (meet.gender && !gender) || (meet.ageGroup && !age));
  }

  @action open(type: OptionsType = 'host'): void {
    this.onBack();
    this.type = type;
    this.visible = true;
  }

  readonly close = (): void => {
    this.visible = false;
  };

  /** Returns to the sheet with its entries, and adds nobody. */
  readonly onCloseAlert = action((): void => {
    if (this.fullAlertButtons) this.visible = true;
    this.fullAlertButtons = null;
  });

  readonly onBack = action((): void => {
    this.subType = null;
    this.spot = {};
    this.draft = {};
    this.bulk = null;
    this.error = undefined;
  });

  @action push(subType: SubOptionsType): void {
    this.subType = subType;
    if (subType === 'BulkActions') this.bulk = new BulkSelection(this.tab.meet);
  }

  readonly onChangeSpot = (change: ReservedSpot): void => {
    this.spot = { ...this.spot, ...change };
    if ('name' in change) this.draft = {};
  };

  readonly onAddNameAsReservedSpot = action((name: string): void => {
    this.spot = { name };
    this.push('AddOutsider');
  });

  readonly onReserveSpot = (): void => {
    const { spot } = this;
    const externalRef = externalReferenceOf(spot);
    // It doesn't say "reserved", since the host may add a drop-in player or choose the waitlist.
    const done = externalRef?.name
      ? text('player_added', { name: externalRef.name })
      : i18n.s('common:saved');
    this.reserve({ externalRef, slot: spot.slot, jersey: spot.jersey }, done, this.draft);
  };

  readonly onReserveGroupMember = ({ userId, name }: Player): void =>
    this.reserve({ refId: userId }, text('player_added', { name }));

  readonly onBulkActions = async (): Promise<void> => {
    const { meet, display } = this.tab;
    if (!this.bulk) return;
    const { tagActive, teamActive, playersSelected } = this.bulk;
    const { participant } = this.stores.services.meets;
    const isDone = await this.send(() =>
      participant.bulkParticipants(meet.id, tagActive, teamActive, playersSelected),
    );
    if (isDone && tagActive) display.onShowTagsVisibility();
  };

  readonly onPushGenerateTeams = (): void => {
    void this.stores.services.navigation.post(`/overlays/meets/${this.tab.meet.id}/generate-teams`);
  };

  readonly onClearTeams = async (): Promise<void> => {
    const { meet, display } = this.tab;
    const { app, meets } = this.stores.services;
    const response = await meets.participant.assignmentParticipants(
      meet.id,
      AssignmentMeetParticipantType.Clear,
    );
    if (!response.isSuccess) return;
    if (display.sortType === SORT_TYPE.Teams) display.sortType = SORT_TYPE.LastConfirmed;
    app.ui.indicate(text('teams_reset'));
  };

  readonly onShareParticipants = (): void => {
    const message = participantListText(this.tab.meet);
    const share = async () => {
      const outcome = await shareText({ title: i18n.s('common:Zumaro'), message });
      if (outcome === 'copied') this.stores.services.app.ui.indicate(i18n.s('common:copied'));
    };
    setTimeout(() => share().catch((error) => Logger.warn('SHARE', error)), SHEET_LEAVES);
  };

  /** In a full meet the host first chooses between the waitlist and an extra place. */
  private reserve(who: Partial<NewParticipant>, done: string, draft?: object): void {
    const { meet } = this.tab;
    const { app, meets } = this.stores.services;
    const add = async (status: MeetParticipantStatus) => {
      const spot = { ...who, meetId: meet.id, refType: MeetParticipantType.Reserved, status };
      if (await this.send(() => meets.participant.addParticipant(spot, { draft }))) app.ui.indicate(done);
    };
    if (!meet.isFull || meet.isGolfTeeTime) return void add(Approved);
    const choose = (status: MeetParticipantStatus) => () => {
      this.fullAlertButtons = null;
      void add(status);
    };
    this.close();
    this.fullAlertButtons = [
      { key: 'no', text: text('waitlist'), textColor: Colors.DARKGRAY, action: choose(Waitlist) },
      { key: 'yes', text: text('full_participant_confirmed'), action: choose(Approved) },
    ];
  }

  /** Hides the sheet during a request. A failure brings it back with everything that was entered. */
  private async send(request: () => Promise<APIResponse>): Promise<boolean> {
    this.close();
    const response = await request();
    const isUntouched = !this.visible && this.subType !== null;
    if (!response.isSuccess && !response.isOutdated && isUntouched)
      runInAction(() => Object.assign(this, { visible: true, error: failureText(response) }));
    return response.isSuccess;
  }
}
