/*
 * Placeholder for the club's detail page, with a working Back button so that the user can leave
 * before anything has loaded. It needs no club data: grey bones stand where picture, name and text
 * go, and the tab icons are a fixed list without press handlers.
 */
import { StyleSheet, View } from 'react-native';
import { BackButton, Bone, Colors, scale, Skeleton, SvgIcon, TopSpace, verticalScale } from '~/components/ui';

/**
 * The names double as React keys, so each may appear once.
 */
const TAB_ICONS = ['ico-people', 'ico-calendar', 'ico-chart', 'ico-image'] as const;

export const ClubDetailLoading = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <TopSpace extraSpace={4} />
    <View style={styles.header}>
      <BackButton onPress={onBack} />
      <Bone width={36} height={36} />
      <Bone width={150} height={14} style={styles.name} />
    </View>
    <View style={styles.tabs}>
      {TAB_ICONS.map((icon) => (
        <SvgIcon key={icon} name={icon} size={20} color={Colors.LIGHTGRAY} />
      ))}
    </View>
    <Skeleton style={styles.lines}>
      <Bone width={220} height={12} />
      <Bone width={160} height={12} />
    </Skeleton>
  </View>
);

/**
 * Row height 44, tab height 46 and side padding 6 repeat the values in ClubDetailHeader; change
 * them in both places to keep the two headers alike.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(44),
    paddingHorizontal: scale(6),
  },
  name: { marginLeft: scale(8) },
  tabs: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    minHeight: scale(46),
    borderBottomWidth: 1,
    borderBottomColor: Colors.LIGHTERGRAY,
  },
  lines: { gap: scale(12), padding: scale(16) },
});
