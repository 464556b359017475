import { FlatList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { MeetParticipantAvatar, RoleMark } from '~/components/participants';
import type { MeetParticipant } from '~/stores/meets';

/** The hosts of a listing. */
export const ListingHosts = ({ staff }: { staff: readonly MeetParticipant[] }) => (
  <FlatList
    horizontal
    data={staff}
    keyExtractor={({ id }) => String(id)}
    renderItem={({ item }) => (
      <View>
        <MeetParticipantAvatar participant={item} size={58} includeName />
        <RoleMark participant={item} size={58} />
      </View>
    )}
    initialNumToRender={8}
    maxToRenderPerBatch={8}
    showsHorizontalScrollIndicator={false}
    style={styles.strip}
    contentContainerStyle={styles.row}
  />
);

const styles = StyleSheet.create({
  strip: { flexGrow: 0, borderBottomWidth: scale(6), borderBottomColor: Colors.LIGHTBLUE },
  row: { gap: scale(12), paddingVertical: verticalScale(12), paddingHorizontal: scale(16) },
});
