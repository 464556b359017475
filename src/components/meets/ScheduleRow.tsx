import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { GroupAvatar } from '../clubs/GroupAvatar';
import { DISC, GAP, TIME_COLUMN } from './columns';

interface Props {
  /** A `LeftColumn`. */
  time: ReactNode;
  /** The hosting club. Without one, the sport is shown. */
  club?: Group;
  sportId?: number | null;
  title: string;
  isPrivate?: boolean;
  onPress?: () => void;
  /** Rendered below the title. */
  children?: ReactNode;
  /** Controls with their own press handlers. */
  actions?: ReactNode;
}

/** The layout of a schedule row. The whole row is one touch target, except for its actions. */
export const ScheduleRow = ({ time, actions, onPress, ...content }: Props) => {
  const picture = <Picture {...content} />;
  const words = <Words {...content} />;
  if (!actions)
    return (
      <Touchable style={styles.row} onPress={onPress}>
        {time}
        {picture}
        <View style={styles.words}>{words}</View>
      </Touchable>
    );
  // Buttons can't be nested, so the title is the accessible button and this wrapper only extends its touch
  // area.
  return (
    <Pressable accessible={false} tabIndex={-1} style={styles.row} onPress={onPress}>
      {time}
      {picture}
      <View style={styles.words}>
        <Touchable onPress={onPress}>{words}</Touchable>
        {actions}
      </View>
    </Pressable>
  );
};

type Content = Omit<Props, 'time' | 'actions' | 'onPress'>;

const Picture = observer(({ club, sportId }: Content) => (
  <GroupAvatar imageUrl={club?.imageUrl} sportId={club?.sportId || sportId} size="sm" style={styles.disc} />
));

const Words = ({ title, isPrivate, children }: Content) => (
  <>
    <View style={styles.title}>
      <Text type="item" numberOfLines={2} style={styles.shrinks}>
        {title}
      </Text>
      {isPrivate && <SvgIcon name="ico-lock" size={13} color={Colors.BLUE} style={styles.lock} />}
    </View>
    {children}
  </>
);

/** The divider above a row, indented to the avatar column. */
export const ScheduleHairline = () => <View style={styles.hairline} />;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingVertical: verticalScale(10),
    paddingRight: scale(16),
    backgroundColor: Colors.WHITE,
  },
  disc: { width: scale(DISC), height: scale(DISC), borderRadius: scale(DISC / 2) },
  words: { flex: 1, marginLeft: scale(GAP) },
  title: { flexDirection: 'row', alignItems: 'flex-start' },
  shrinks: { flexShrink: 1 },
  lock: { marginLeft: scale(5), marginTop: verticalScale(2) },
  hairline: {
    position: 'absolute',
    top: 1,
    left: scale(TIME_COLUMN),
    right: scale(16),
    height: 1,
    backgroundColor: Colors.WHITEGRAY,
  },
});
