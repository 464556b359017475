import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { Image, Images, Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { MeetDetailFooterComponent } from '../footer/MeetDetailFooterComponent';
import type { MeetPage } from '../page/MeetPage';

const WIDTH = window.width - scale(40);
const HEIGHT = (WIDTH * 514) / 750;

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

/** In the place of the chat, for those who are not in the meet. They can answer right here. */
export const MeetChatNotMember = observer(({ page, meet }: { page: MeetPage; meet: Meet }) => (
  <View style={styles.page}>
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Image source={Images.selectCommunity()} resizeMode="contain" loadingDisabled style={styles.picture} />
      <Text size={16} align="center" color={Colors.DARKGRAY} style={styles.words}>
        {wordsFor(meet)}
      </Text>
    </ScrollView>
    <MeetDetailFooterComponent page={page} meet={meet} />
  </View>
));

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { alignItems: 'center', gap: verticalScale(18), padding: scale(20) },
  picture: { width: WIDTH, height: HEIGHT },
  words: { maxWidth: scale(260) },
});
