import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { LockedChat } from '~/components/chat/LockedChat';
import type { Meet } from '~/stores/meets';
import { MeetDetailFooterComponent } from '../footer/MeetDetailFooterComponent';
import type { MeetPage } from '../page/MeetPage';

function wordsFor({ isInClub, isPast, userParticipant: own }: Meet): string {
  const isInvited = own ? own.isInvited : isInClub;
  if (isInvited)
    return i18n.s(
      isPast ? 'MeetDetailChatNotMember:past_invited_title' : 'MeetDetailChatNotMember:invited_title',
    );
  if (own?.isHold)
    return i18n.s(isPast ? 'MeetDetailChatNotMember:past_hold_title' : 'MeetDetailChatNotMember:hold_title');
  return i18n.s(
    isPast ? 'MeetDetailChatNotMember:past_visitor_title' : 'MeetDetailChatNotMember:visitor_title',
  );
}

/** Replaces the chat for non-participants, and lets them RSVP. */
export const MeetChatNotMember = observer(({ page, meet }: { page: MeetPage; meet: Meet }) => (
  <View style={styles.page}>
    <LockedChat text={wordsFor(meet)} />
    <MeetDetailFooterComponent page={page} meet={meet} />
  </View>
));

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
});
