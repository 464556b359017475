import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { Tappable, Text, Tick, VisuallyHidden } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { displayName, ownName } from '~/components/participants/participantDetails';
import { ParticipantPicture } from '../ParticipantPicture';

interface Props {
  meet: Meet;
  participants: readonly MeetParticipant[];
  playersSelected: readonly number[];
  /** Faded, and cannot be picked. */
  existings?: readonly number[];
  onSelectParticipant: (id: number) => void;
}

/** A grid for picking several participants. The caller keeps the selection, and gives the grid a height. */
export const UpsertMatchEditMatchComponent = (props: Props) => (
  <TileGrid
    columns={5}
    sections={[{ key: 'participants', items: props.participants }]}
    keyOf={({ id }) => id}
    header={<View style={styles.top} />}
    renderTile={(participant) => (
      <Cell
        meet={props.meet}
        participant={participant}
        isPicked={props.playersSelected.includes(participant.id)}
        isExisting={props.existings?.includes(participant.id) ?? false}
        onSelectParticipant={props.onSelectParticipant}
      />
    )}
  />
);

interface CellProps extends Pick<Props, 'meet' | 'onSelectParticipant'> {
  participant: MeetParticipant;
  isPicked: boolean;
  isExisting: boolean;
}

const Cell = observer(({ meet, participant, isPicked, isExisting, onSelectParticipant }: CellProps) => (
  <Tappable
    role="checkbox"
    aria-checked={isPicked}
    disabled={isExisting}
    onPress={() => onSelectParticipant(participant.id)}
    style={[styles.cell, isExisting && styles.faded]}
  >
    <View>
      <ParticipantPicture participant={participant} startDateTime={meet.startDateTime} size={50} />
      {isPicked && <Tick size={20} style={styles.tick} />}
    </View>
    <Text size={11.5} weight={700} align="center" numberOfLines={2} keepsSize style={styles.name}>
      {ownName(participant)}
    </Text>
    {!ownName(participant) && <VisuallyHidden>{displayName(meet, participant)}</VisuallyHidden>}
  </Tappable>
));

const styles = StyleSheet.create({
  top: { height: verticalScale(10) },
  cell: { alignItems: 'center', marginHorizontal: scale(-4), borderRadius: scale(8) },
  faded: { opacity: 0.2 },
  tick: { position: 'absolute', top: scale(-2), right: scale(-4) },
  name: { minHeight: scale(32), marginTop: verticalScale(4) },
});
