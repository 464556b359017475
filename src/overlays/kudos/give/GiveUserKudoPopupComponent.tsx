/*
 * Draws the bottom popup in which the user picks or clears one dimension for a player. It has no
 * state of its own: the candidate, the open flag and the picks all come from the draft. A tap on a
 * pill goes back through draft.toggle, which changes the picks and starts the timer that closes
 * the popup, so the changed pill is seen first.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { openPlayer } from '~/components/players/openPlayer';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { BottomPopup, ChoicePill, Colors, scale, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { KudosDraft } from './KudosDraft';

/** Asks what one player did best. */
export const GiveUserKudoPopupComponent = observer(({ draft }: { draft: KudosDraft }) => {
  // Closing leaves the candidate set, so after the first opening this goes on rendering with
  // visible set to false.
  const { candidate } = draft;
  const player = candidate && stores.states.players.getByUserId(candidate.userId);
  // Nothing is drawn before a first tile has been tapped, nor when the store has no record of the
  // player, since the title and the avatar need one.
  if (!candidate || !player) return null;
  const title = i18n.s('GiveKudosOverlay:which_deserves', { username: player.name });
  // Closing through the draft also cancels the timed close that a pill tapped just before may have
  // started.
  const openProfile = () => {
    // The popup is above navigation, so the profile would open beneath it.
    draft.closePicker();
    openPlayer(candidate.userId);
  };
  return (
    <BottomPopup
      visible={draft.isPickerOpen}
      onClose={draft.closePicker}
      dismissible
      title={title}
      header={
        <Touchable onPress={openProfile} style={styles.header}>
          <View aria-hidden>
            <PlayerAvatar player={player} size={72} disabled />
          </View>
          <Text size={17} weight={800} align="center">
            {title}
          </Text>
        </Touchable>
      }
      content={
        <>
          <ScrollView style={styles.scroller} contentContainerStyle={styles.pills}>
            {candidate.dimensions.map((dimension) => (
              <ChoicePill
                key={dimension.id}
                label={draft.nameOf(dimension)}
                isChosen={draft.pickOf(candidate.userId)?.id === dimension.id}
                onPress={() => draft.toggle(candidate.userId, dimension)}
              />
            ))}
          </ScrollView>
          <Touchable onPress={draft.closePicker} style={styles.close}>
            <Text size={15} weight={700} align="center" color={Colors.RED}>
              {i18n.s('common:close')}
            </Text>
          </Touchable>
        </>
      }
    />
  );
});

/**
 * The height limit on the scroller makes a long set of pills scroll by itself, with the close
 * button staying below it.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: scale(8), padding: scale(20), paddingBottom: scale(14) },
  scroller: { maxHeight: verticalScale(280) },
  pills: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: scale(8),
    paddingHorizontal: scale(16),
  },
  close: { minHeight: scale(52), justifyContent: 'center', marginVertical: scale(6) },
});
