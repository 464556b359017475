import { BaseComponent } from '~/components/base';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { SORT_TYPE } from './displayTypes';
import { RolesActionSheetComponent } from './sheet/RolesActionSheetComponent';

interface Props {
  page: MeetPage;
  meet: Meet;
}

type BusMessage =
  | { action: 'sort_by_teams' }
  | { action: 'participant_actions'; participant: MeetParticipant };

/**
 * The sheet on one participant, and what other pages ask of the participants tab. It belongs to the page, because that
 * tab may not have been opened yet.
 */
export class ParticipantSheetOpener extends BaseComponent<Props> {
  override appBusKey = `meets/${this.props.meet.id}/participants`;
  private readonly tab = this.props.page.participantsTab(this.props.meet);

  override onBusMessage = (message: BusMessage): void => {
    if (message.action === 'sort_by_teams') this.tab.display.onChangeConfirmedSortType(SORT_TYPE.Teams);
    else if (message.action === 'participant_actions') this.tab.sheet.open(message.participant);
  };

  override async destroy(): Promise<void> {
    this.tab.sheet.close();
  }

  override template() {
    return <RolesActionSheetComponent sheet={this.tab.sheet} />;
  }
}
