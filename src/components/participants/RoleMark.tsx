import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';

interface Props {
  participant: Pick<MeetParticipant, 'isHost' | 'isCoach' | 'isReferee'>;
  /** The size of the picture that the badge is on. */
  size: number;
  moreIcons?: readonly IconName[];
}

/** A badge with the participant's roles, at the lower right of the picture. */
export const RoleMark = observer(({ participant, size, moreIcons = [] }: Props) => {
  const { isCoach, isHost, isReferee } = participant;
  const icons: IconName[] = [];
  if (isHost) icons.push('ico-admin');
  if (isCoach) icons.push('ico-whistle');
  if (isReferee) icons.push('ico-ref');
  icons.push(...moreIcons);
  if (!icons.length) return null;
  // The mark grows to the left, so that it stays clear of the name or picture beside it.
  const left = size - 16 - 15 * (icons.length - 1);
  return (
    <View style={[styles.mark, { top: scale(size - 20), left: scale(left) }]} aria-hidden>
      {icons.map((icon) => (
        <SvgIcon key={icon} name={icon} size={12} color={Colors.WHITE} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  mark: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(3),
    minWidth: scale(22),
    height: scale(22),
    paddingHorizontal: scale(5),
    borderRadius: scale(11),
    backgroundColor: Colors.BLUE,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
    pointerEvents: 'none',
  },
});
