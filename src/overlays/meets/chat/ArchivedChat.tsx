import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { EmptyState, Images } from '~/components/ui';

/** Two weeks after the meet nobody writes any more. */
export const ArchivedChat = observer(({ isHost }: { isHost: boolean }) => (
  <View style={styles.page}>
    <EmptyState
      picture={Images.archiveMeetChat()}
      pictureWidth={140}
      title={i18n.s('MeetDetailOverlay:meet_chat_archived_title')}
      text={
        i18n.s('MeetDetailOverlay:meet_chat_archived_description') +
        (isHost ? '' : i18n.s('MeetDetailOverlay:meet_chat_archived_description_non_host'))
      }
    />
  </View>
));

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: Colors.WHITE },
});
