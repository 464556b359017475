/*
 * Draws a dashed circle the size of a participant's picture, in the same cell style as the cards,
 * so open places line up with people in a row.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Touchable } from '~/components/ui';
import type { ParticipantsTab } from '../ParticipantsTab';
import { cellStyle, PICTURE } from './MeetParticipantColCardComponent';

/** An open place. Hosts reserve it, and confirmed players ask for it for a guest. */
export const EmptyCell = observer(({ tab }: { tab: ParticipantsTab }) => {
  // The tab decides what a press opens. Without a type the place is a plain view, so it neither
  // reacts nor announces itself as a button.
  const type = tab.emptyCellOptions;
  const circle = <View style={styles.circle} />;
  if (!type) return <View style={cellStyle}>{circle}</View>;
  return (
    <Touchable
      aria-label={i18n.s('MeetDetailParticipantsComponent:open_spot')}
      onPress={() => tab.hostOptions.open(type)}
      style={cellStyle}
    >
      {circle}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  circle: {
    width: scale(PICTURE),
    height: scale(PICTURE),
    borderRadius: scale(PICTURE / 2),
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: Colors.GRAY,
  },
});
