import { BaseComponent } from '~/components/base';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { ConfirmedDisplayOptionsComponent } from './ConfirmedDisplayOptionsComponent';
import { SORT_TYPE } from './displayTypes';
import { ConfirmedParticipantsOptions } from './hostOptions/ConfirmedParticipantsOptions';
import { ParticipantsList } from './list/ParticipantsList';
import { ParticipantsTab } from './ParticipantsTab';
import { RolesActionSheetComponent } from './sheet/RolesActionSheetComponent';

interface Props {
  page: MeetPage;
  meet: Meet;
}

type BusMessage =
  | { action: 'sort_by_teams' }
  | { action: 'participant_actions'; participant: MeetParticipant };

/** The participants tab of a meet: who is in it by status, and everything that hosts do with them. */
export class MeetParticipantsOverlay extends BaseComponent<Props> {
  override appBusKey = `meets/${this.props.meet.id}/participants`;
  private readonly tab = new ParticipantsTab(this.props.page, this.props.meet);
  private stopLoadingPlayers?: () => void;

  override onBusMessage = (message: BusMessage): void => {
    if (message.action === 'sort_by_teams') this.tab.display.onChangeConfirmedSortType(SORT_TYPE.Teams);
    else if (message.action === 'participant_actions') this.tab.sheet.open(message.participant);
  };

  override async init(): Promise<void> {
    this.stopLoadingPlayers = this.tab.loadPlayers();
  }

  override async destroy(): Promise<void> {
    this.stopLoadingPlayers?.();
    this.tab.sheet.close();
  }

  override template() {
    const { tab } = this;
    return (
      <>
        <ParticipantsList tab={tab} />
        <RolesActionSheetComponent sheet={tab.sheet} />
        <ConfirmedParticipantsOptions options={tab.hostOptions} />
        <ConfirmedDisplayOptionsComponent tab={tab} />
      </>
    );
  }
}
