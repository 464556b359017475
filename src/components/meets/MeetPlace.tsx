/*
 * Puts the place of a meet on one line: a pin, the user's court if there is one, the location's
 * name and the distance. A missing name is replaced by a text saying that the place is still to be
 * determined.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { courtLabel } from '~/components/sports/courtLabel';
import { SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

/** Where a meet takes place, how far away that is, and on which court the user plays. */
export const MeetPlace = observer(({ meet }: { meet: Meet }) => {
  // The check below is against null, so a distance of 0 still shows.
  const { distance, location } = meet;
  const court = courtOf(meet);
  return (
    <View style={styles.line}>
      <SvgIcon name="ico-map-pin-fill" size={11} color={Colors.GRAY} />
      {court && (
        <Text type="note" weight={700} color={Colors.RED}>
          {court} ·
        </Text>
      )}
      <Text type="note" numberOfLines={1} style={styles.name}>
        {location?.name || i18n.s('common:to_be_determined')}
      </Text>
      {distance !== null && (
        <Text type="note">
          ({i18n.decimal(distance)} {stores.states.filters.distanceUnit})
        </Text>
      )}
    </View>
  );
});

/** "Court 3", or "Group C" in sports that play in groups. */
function courtOf({ sport, userParticipant }: Meet): string | null {
  // `sublocation` counts from 1 and `courtLabel` takes an index from 0, so 3 is passed as 2. Null
  // and 0 both mean no court.
  const number = userParticipant?.sublocation;
  return number && sport ? courtLabel(sport, number - 1) : null;
}

/**
 * Just the name shrinks, so a long one is cut off before the court or the distance.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(4), marginTop: verticalScale(2) },
  name: { flexShrink: 1 },
});
