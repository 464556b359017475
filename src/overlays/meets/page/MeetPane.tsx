import { observer } from 'mobx-react-lite';
import { MeetChat } from '../chat/MeetChat';
import { MeetDetail } from '../details/MeetDetail';
import { MeetKudos } from '../kudos/MeetKudos';
import { MeetMatches } from '../matches/MeetMatches';
import { MeetParticipantsOverlay } from '../participants/MeetParticipantsOverlay';
import { MeetPayment } from '../payment/MeetPayment';
import type { MeetPage } from './MeetPage';
import type { MeetTab } from './tabs';

const PANES = {
  detail: MeetDetail,
  participants: MeetParticipantsOverlay,
  payment: MeetPayment,
  matches: MeetMatches,
  kudos: MeetKudos,
  chat: MeetChat,
};

/** The content of one tab. */
export const MeetPane = observer(({ tab, page }: { tab: MeetTab; page: MeetPage }) => {
  const { meet } = page;
  const Pane = PANES[tab];
  return meet && <Pane page={page} meet={meet} />;
});
