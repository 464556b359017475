/*
 * Draws a player in the list that comes before the teams are generated, and hands the draft back
 * to the parent when it is pressed. What it shows is read from the draft, so a change the host
 * makes there redraws this row. The bib and the position appear when the draft has them, and the
 * levels when the meet has a sport.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { TeamBib } from '~/components/participants';
import { levelName } from '~/components/sports/sportNames';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { ParticipantPicture } from '../../participants/ParticipantPicture';
import type { PlayerDraft } from './PlayerDraft';
import { PlayerName, PositionName } from './PlayerName';

interface Props {
  meet: Meet;
  draft: PlayerDraft;
  onPress: (draft: PlayerDraft) => void;
}

/** A participant, who may be a guest or a reserved spot, with their own level and whatever the host has forced. */
export const DraftRow = observer(({ meet, draft, onPress }: Props) => {
  const { sport } = meet;
  // The level falls back from the forced one to the player's own and then to intermediate, so a
  // player without a level of their own can still show one.
  const { participant, teamId, level, ownLevel, forcedLevel } = draft;
  // Forcing the level that the player already has does not count as a change. If intermediate is
  // forced on an advanced player, advanced is struck through and intermediate follows in blue.
  // Without an own level nothing is struck, but the forced level is still blue.
  const isOverridden = forcedLevel !== null && forcedLevel.id !== ownLevel?.id;
  return (
    <Touchable onPress={() => onPress(draft)} style={styles.row}>
      <View>
        <ParticipantPicture participant={participant} startDateTime={meet.startDateTime} size={40} />
        {teamId && <TeamBib teamId={teamId} style={styles.bib} />}
      </View>
      <View style={styles.words}>
        <PlayerName meet={meet} participant={participant} size={14} />
        {sport && level && (
          <View style={styles.levels}>
            {isOverridden && ownLevel && (
              <Text type="note" style={styles.struck}>
                {levelName(sport, ownLevel)}
              </Text>
            )}
            <Text type="note" color={isOverridden ? Colors.BLUE : Colors.DARKGRAY}>
              {levelName(sport, level)}
            </Text>
          </View>
        )}
      </View>
      <PositionName sport={sport} positionId={draft.positionId} />
      <SvgIcon name="ico-arrow-right" size={14} color={Colors.GRAY} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(14),
    paddingVertical: scale(8),
  },
  bib: { position: 'absolute', right: scale(-6), bottom: scale(-3) },
  words: { flex: 1 },
  levels: { flexDirection: 'row', flexWrap: 'wrap', columnGap: scale(6) },
  struck: { textDecorationLine: 'line-through' },
});
