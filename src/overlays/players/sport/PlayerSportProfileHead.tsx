/*
 * Provides the top of the sport profile page and the placeholder shown in its stead. The head puts
 * the sport's disc and name above the player's name and a row of three counts taken from the sport
 * profile. The placeholder brings its own header with a back button, because the real page header
 * is not on screen while it shows.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { SportDisc } from '~/components/sports/SportDisc';
import { sportName } from '~/components/sports/sportNames';
import { Bone, Colors, OverlayHeader, scale, Skeleton, Text, verticalScale } from '~/components/ui';
import type { SportPaneProps } from './SportPaneProps';

/**
 * Lays the counts out in columns of equal width, with the label above the number.
 */
const PlayerSportProfileMetrics = observer(({ sportProfile }: Pick<SportPaneProps, 'sportProfile'>) => {
  const { numMatches, numActivities, numAwards } = sportProfile;
  // Each key serves as translation key and as React key, and the order of the entries is the order
  // of the columns.
  const metrics = {
    'matches:matches': numMatches,
    'common:activities': numActivities,
    'common:awards': numAwards,
  };
  // The divider is a left border on every column but the first, so three columns get two lines.
  return (
    <View style={styles.metrics}>
      {Object.entries(metrics).map(([label, count], column) => (
        <View key={label} style={[styles.metric, column > 0 && styles.divided]}>
          <Text type="groupLabel" size={10} align="center">
            {i18n.s(label)}
          </Text>
          <Text size={20} weight={800}>
            {count}
          </Text>
        </View>
      ))}
    </View>
  );
});

/**
 * The sport can be absent from a profile, in which case the heading stays empty. The overlay
 * renders this head only after it has checked that the sport is there.
 */
export const PlayerSportProfileHead = observer(({ player, sportProfile }: SportPaneProps) => (
  <View style={styles.head}>
    <SportDisc sportId={sportProfile.sportId} size={56} color={Colors.GREEN} />
    <Text type="largeTitle" role="heading" align="center" style={styles.title}>
      {sportProfile.sport && sportName(sportProfile.sport)}
    </Text>
    <Text type="note" size={13} align="center">
      {player.name}
    </Text>
    <PlayerSportProfileMetrics sportProfile={sportProfile} />
  </View>
));

/**
 * Needs no player or profile, since the overlay shows it before loading has settled and again
 * while a block is being removed. The first bone has the size of the sport disc, 56, so the layout
 * shifts less when the content arrives.
 */
export const PlayerSportProfileLoading = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <OverlayHeader showBackButton shadow={false} onBack={onBack} />
    <Skeleton style={styles.skeleton}>
      <Bone width={56} height={56} />
      <Bone width={200} height={20} />
      <Bone width={140} height={12} />
      <Bone width={90} height={12} />
    </Skeleton>
  </View>
);

/**
 * The metrics row stretches itself against the head's centred alignment. Without that it would
 * shrink to its content, and the columns' flex would have no full width to share.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  head: { alignItems: 'center', paddingBottom: verticalScale(8) },
  title: { marginTop: verticalScale(4) },
  metrics: { flexDirection: 'row', marginTop: verticalScale(10), alignSelf: 'stretch' },
  metric: { flex: 1, alignItems: 'center' },
  divided: { borderLeftWidth: 1, borderLeftColor: Colors.LIGHTERGRAY },
  skeleton: { alignItems: 'center', gap: scale(12) },
});
