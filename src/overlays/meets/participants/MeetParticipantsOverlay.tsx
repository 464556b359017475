import { BaseComponent } from '~/components/base';
import type { Meet } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { ConfirmedDisplayOptionsComponent } from './ConfirmedDisplayOptionsComponent';
import { ConfirmedParticipantsOptions } from './hostOptions/ConfirmedParticipantsOptions';
import { ParticipantsList } from './list/ParticipantsList';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** The participants tab of a meet: who is in it by status, and everything that hosts do with them. */
export class MeetParticipantsOverlay extends BaseComponent<Props> {
  private readonly tab = this.props.page.participantsTab(this.props.meet);
  private stopLoadingPlayers?: () => void;
  private stopSorting?: () => void;

  override async init(): Promise<void> {
    this.stopLoadingPlayers = this.tab.loadPlayers();
    this.stopSorting = this.props.page.tabs.onVisit('participants', this.tab.sortForMeet);
  }

  override async destroy(): Promise<void> {
    this.stopLoadingPlayers?.();
    this.stopSorting?.();
  }

  override template() {
    const { tab } = this;
    return (
      <>
        <ParticipantsList tab={tab} />
        <ConfirmedParticipantsOptions options={tab.hostOptions} />
        <ConfirmedDisplayOptionsComponent tab={tab} />
      </>
    );
  }
}
