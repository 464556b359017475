/*
 * Draws recipients as tappable cells with an avatar and a name, and marks the selected one. It
 * holds no selection itself: a tap reports the id through onSelect, and the mark moves when the
 * owner passes a new selectedId. The sheet's list renders one grid for each row of up to five.
 */
import { StyleSheet, View } from 'react-native';
import { Colors, scale, Tappable, Text } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import type { Competition } from '~/stores/competitions';
import { RecipientAvatar } from './RecipientAvatar';
import type { Recipient } from './recipients';

interface Props {
  competition: Competition;
  recipients: readonly Recipient[];
  selectedId: string | null;
  onSelect: (id: string) => void;
}

/** Five to a row, of which one can be chosen. */
export const RecipientGrid = ({ competition, recipients, selectedId, onSelect }: Props) => (
  <View style={styles.grid}>
    {recipients.map((recipient) => {
      const isSelected = recipient.id === selectedId;
      return (
        <Tappable
          key={recipient.id}
          {...selectedState(isSelected)}
          onPress={() => onSelect(recipient.id)}
          style={styles.cell}
        >
          <RecipientAvatar
            competition={competition}
            recipient={recipient}
            size={46}
            style={[styles.ring, isSelected && styles.selected]}
          />
          <Text
            size={10}
            weight={700}
            align="center"
            numberOfLines={2}
            color={isSelected ? Colors.BLUE : Colors.BLACK}
          >
            {recipient.name}
          </Text>
        </Tappable>
      );
    })}
  </View>
);

/**
 * Five cells of 19.9% take 99.5% of the width, which leaves room for rounding, so the fifth does
 * not wrap. The ring has a transparent border from the start, so selecting a cell changes only the
 * colour and moves nothing.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '19.9%', minHeight: scale(92), gap: scale(2), paddingHorizontal: scale(1) },
  ring: {
    alignSelf: 'center',
    padding: scale(2),
    borderWidth: scale(2),
    borderRadius: scale(30),
    borderColor: 'transparent',
  },
  selected: { borderColor: Colors.BLUE },
});
