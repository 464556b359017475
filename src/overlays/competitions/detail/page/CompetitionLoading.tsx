import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BackButton, Bone, Colors, scale, Skeleton, Text, TopSpace } from '~/components/ui';
import { COMPETITION_MEDIA_SIZE } from '../details/covers';
import { TAB_TITLES } from './tabs';

export const CompetitionLoading = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <TopSpace extraSpace={4} />
    <View style={styles.header}>
      <BackButton onPress={onBack} />
      <View style={styles.name}>
        <Bone width={180} height={13} />
        <Bone width={110} height={9} />
      </View>
    </View>
    <View style={styles.tabs} aria-hidden>
      {Object.values(TAB_TITLES).map((title) => (
        <Text key={title} size={14} color={Colors.DARKGRAY} style={styles.tab}>
          {i18n.s(title)}
        </Text>
      ))}
    </View>
    <Skeleton>
      <View style={[COMPETITION_MEDIA_SIZE, styles.cover]} />
      <View style={styles.lines}>
        <Bone width={300} height={13} />
        <Bone width={300} height={13} />
        <Bone width={180} height={13} />
      </View>
    </Skeleton>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: scale(6), paddingRight: scale(50) },
  name: { flex: 1, alignItems: 'center', gap: scale(6) },
  tabs: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(20),
    minHeight: 44,
    paddingLeft: scale(16),
    overflow: 'hidden',
  },
  tab: { flexShrink: 0 },
  cover: { backgroundColor: Colors.WHITEGRAY },
  lines: { gap: scale(16), padding: scale(16) },
});
