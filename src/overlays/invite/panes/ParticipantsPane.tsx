/*
 * Lays out competition participants as a four-column grid of tiles, with a second section under a
 * red heading if some are ineligible. The pane builds the sections and tells each tile whether it
 * is barred. The tile reads picks and availability from the invitation and sends taps back to it.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerTile } from '~/components/players/PlayerTile';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import type { CompetitionParticipant } from '~/stores/competitions';
import type { Invitation } from '../Invitation';

interface Props {
  invitation: Invitation;
  participants: readonly CompetitionParticipant[];
  /** Free agents whom the organisers have barred. */
  ineligible?: readonly CompetitionParticipant[];
}

/** A competition's free agents or spectators. */
export function ParticipantsPane({ invitation, participants, ineligible = [] }: Props) {
  // Lookup is by object identity. It works because the second section renders the very entries of
  // `ineligible`, not copies.
  const barred = new Set(ineligible);
  const heading = (
    <Text type="section" role="heading" color={Colors.RED} style={styles.heading}>
      {i18n.s('common:ineligible')}
    </Text>
  );
  return (
    <TileGrid
      columns={4}
      header={<View style={styles.top} />}
      sections={[
        { key: 'eligible', items: participants },
        ...(barred.size ? [{ key: 'ineligible', header: heading, items: ineligible }] : []),
      ]}
      keyOf={({ id }) => id}
      renderTile={(entry) => (
        <Tile invitation={invitation} participant={entry} isBarred={barred.has(entry)} />
      )}
    />
  );
}

interface TileProps {
  invitation: Invitation;
  participant: CompetitionParticipant;
  isBarred: boolean;
}

/**
 * The pane around it is not an observer, so this is what makes a tile follow changes to the picks.
 * An entry without a `reference` draws nothing. Disabling depends on isUnavailable and not on
 * isBarred, so the two have to agree; BaseTeamTarget does its part by listing ineligible free
 * agents as unavailable.
 */
const Tile = observer(
  ({ invitation, participant: { reference: player }, isBarred }: TileProps) =>
    player && (
      <PlayerTile
        player={player}
        isSelected={!isBarred && invitation.isPicked(player.userId)}
        disabled={invitation.isUnavailable(player.userId)}
        onPress={() => invitation.togglePlayer(player)}
        {...(isBarred && { ringColor: Colors.RED, status: { textKey: 'common:ineligible', tone: 'red' } })}
      />
    ),
);

const styles = StyleSheet.create({
  top: { height: verticalScale(12) },
  heading: { paddingHorizontal: scale(16), paddingVertical: verticalScale(8), backgroundColor: Colors.WHITE },
});
