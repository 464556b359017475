import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, SPORT_ICON_MAP } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { SvgIcon } from '~/components/ui';

interface Props {
  sportId: number | null | undefined;
  size: number;
  iconSize?: number;
  /** Overrides the sport's own colour, to convey a status. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

const GROUNDS = [Colors.GREEN, Colors.YELLOW, Colors.PALERED, Colors.PALEBLUE];

/** A sport's icon on a disc. */
export const SportDisc = ({ sportId, size, iconSize = size / 2, color, style }: Props) => {
  const sport = sportId == null ? undefined : Storage.sports.getSportById(sportId);
  const ground = color ?? GROUNDS[(sport?.id ?? 0) % GROUNDS.length]!;
  const round = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  return (
    <View style={[styles.disc, round, { backgroundColor: ground }, style]}>
      <SvgIcon
        name={sport && SPORT_ICON_MAP[sport.key]}
        size={iconSize}
        color={ground === Colors.PALEBLUE ? Colors.DARKBLUE : Colors.BLACK}
      />
    </View>
  );
};

const styles = StyleSheet.create({ disc: { alignItems: 'center', justifyContent: 'center' } });
