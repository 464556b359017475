import { IndexPlayerActivitySpecialTag as Tag } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatPast, getMoment } from '~/common/time';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { ActivityTitle, activitySize } from '~/components/stats';
import {
  BaseStyles,
  Colors,
  Image,
  scale,
  Text,
  Touchable,
  verticalScale,
  VisuallyHidden,
} from '~/components/ui';
import { Trophies } from '~/components/ui/artwork';
import stores from '~/stores';
import type { ActivitySummary } from '~/stores/statistics';

const TROPHIES = {
  [Tag.GoldTrophy]: { cup: Trophies.first, ground: BaseStyles.bgLightYellow },
  [Tag.SilverTrophy]: { cup: Trophies.second, ground: BaseStyles.bgNearWhite },
  [Tag.BronzeTrophy]: { cup: Trophies.third, ground: BaseStyles.bgLightBronze },
  [Tag.DUPR]: undefined,
};

/** One past activity, with the user's trophy or share of wins. */
export const ActivityRow = observer(({ activity }: { activity: ActivitySummary }) => {
  const { group, community, sportId, timestamp, numMatches, matchesWon } = activity;
  const trophy = activity.trophy && TROPHIES[activity.trophy];
  const open = () => stores.services.navigation.post('/overlays/stats/player-activity-overlay', { activity });
  return (
    <Touchable testID="past-activity" onPress={open} style={[styles.row, trophy?.ground]}>
      <View style={styles.when}>
        <GroupAvatar size="sm" imageUrl={group?.imageUrl} sportId={sportId} />
        <Text size={10.5} color={Colors.DARKGRAY} align="center">
          {formatPast(getMoment(timestamp * 1000, community?.timezone), 'short_date_format')}
        </Text>
      </View>
      <ActivityTitle
        activity={activity}
        facts={[activitySize(activity), i18n.s('common:num_matches_played', { num: numMatches })]}
      />
      {trophy ? (
        <>
          <VisuallyHidden>{i18n.s(`stats:trophy.${activity.trophy}`)}</VisuallyHidden>
          <Image source={trophy.cup()} loadingDisabled resizeMode="contain" containStyles={styles.cup} />
        </>
      ) : (
        <View style={styles.result}>
          <Text size={21} weight={800}>
            {Math.round((matchesWon / numMatches) * 100)}%
          </Text>
          <Text size={10.5} color={Colors.DARKGRAY} align="center">
            {i18n.s('stats:num_wins', { num: matchesWon })}
          </Text>
        </View>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(14),
    paddingVertical: verticalScale(10),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  when: { width: scale(50), alignItems: 'center', gap: scale(5) },
  cup: { width: scale(64), height: scale(64) },
  result: { width: scale(64), alignItems: 'center' },
});
