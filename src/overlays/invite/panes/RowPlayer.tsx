/*
 * Renders one player with the level, status and pick control that the invitation's target calls
 * for. Everything shown is derived from the invitation and its target on each render. A press on
 * the control goes to togglePlayer, and the observer then swaps the action label for a tick or
 * back.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { openPlayer } from '~/components/players/openPlayer';
import { PlayerRow } from '~/components/players/PlayerRow';
import { StatusText } from '~/components/players/StatusText';
import { Colors, scale, Tappable, Text, Tick } from '~/components/ui';
import type { Player } from '~/stores/players';
import type { Invitation } from '../Invitation';

interface Props {
  player: Player;
  invitation: Invitation;
}

/** A tap on the player opens their profile; the control at the end picks them. */
export const RowPlayer = observer(({ player, invitation }: Props) => {
  const { userId, name, sportLevelIds } = player;
  const { target } = invitation;
  const isPicked = invitation.isPicked(userId);
  // Somebody who is already in gets no control, unless they are also picked: then the tick stays,
  // so that the pick can be undone.
  const isIn = invitation.isUnavailable(userId);
  // Undefined if the target shows no levels or has no scope; hasLevel and the status then drop out
  // as well.
  const sport = target.showsLevels ? target.scope?.sport : undefined;
  const hasLevel = sport?.levels.some(({ id }) => sportLevelIds.includes(id));
  // statusOf is asked only if the player holds one of the sport's levels.
  const status = hasLevel && target.statusOf(userId);
  const action = i18n.s(target.rowActionKey);
  return (
    <PlayerRow player={player} sport={sport} isDimmed={isIn} onPress={() => openPlayer(userId)}>
      {status && <StatusText status={status} />}
      {(isPicked || !isIn) && (
        <Tappable
          role="checkbox"
          aria-checked={isPicked}
          aria-label={`${action} ${name}`}
          onPress={() => invitation.togglePlayer(player)}
          style={styles.control}
        >
          {isPicked ? (
            <Tick />
          ) : (
            <Text size={12} color={Colors.BLUE} align="center" style={styles.action}>
              {action}
            </Text>
          )}
        </Tappable>
      )}
    </PlayerRow>
  );
});

/**
 * minHeight is not scaled, unlike the widths, so the tap area stays at least 44 high on every
 * screen size.
 */
const styles = StyleSheet.create({
  control: { minWidth: scale(58), minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
  action: {
    minWidth: scale(58),
    paddingVertical: scale(5),
    paddingHorizontal: scale(8),
    borderWidth: scale(1.4),
    borderRadius: scale(8),
    borderColor: Colors.BLUE,
  },
});
