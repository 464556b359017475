import { StyleSheet, View } from 'react-native';
import type { IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon, Text } from '~/components/ui';
import { Fact } from './Fact';

interface Props {
  singles: number | null;
  doubles: number | null;
}

/** A player's DUPR doubles and singles ratings. */
export const DuprRatings = ({ singles, doubles }: Props) => (
  <Fact label="DUPR">
    <View style={styles.ratings}>
      <Rating icon="ico-people" value={doubles} />
      <Rating icon="ico-user" value={singles} />
    </View>
  </Fact>
);

const Rating = ({ icon, value }: { icon: IconName; value: number | null }) => (
  <View style={styles.rating}>
    <SvgIcon name={icon} size={13} />
    <Text size={14} weight={800}>
      {value ?? 'NR'}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  ratings: { flexDirection: 'row', flexWrap: 'wrap', columnGap: scale(10) },
  rating: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
});
