/*
 * Shows one player of a match summary with avatar, name and, once loaded, stats. The name is read
 * from the player store where possible, so the view follows changes there.
 */
import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { type StatIndex, statTexts } from '~/components/matches/scoring/stats/statValues';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { MatchSummaryTeam } from '~/stores/statistics';

interface Props {
  player: MatchSummaryTeam['players'][number];
  pos: 'left' | 'right' | 'vertical';
  sport: Sport | undefined;
  stats: StatIndex;
}

export const MatchSummaryOverlayPlayer = observer(({ player, pos, sport, stats }: Props) => {
  const { userId, plusOne, contextId } = player;
  const held = stores.states.players.getByUserId(userId);
  // For a plus one the stored name is passed over and the summary's own name is used. With || an
  // empty name also falls through to the next choice.
  const name =
    (plusOne ? player.name : held?.name || player.name) || i18n.s('MeetDetailParticipantsComponent:no_name');
  // The index is keyed by contextId, not by userId. A player without an entry gets no stats line.
  const values = stats.get(contextId);
  const texts = sport && values ? statTexts(sport, values) : [];
  const align = pos === 'vertical' ? 'center' : pos;
  return (
    <View style={[styles.player, styles[pos]]}>
      <PlayerAvatar userId={userId} plusOne={plusOne} size={40} disabled={!held?.name} />
      <View style={styles.words}>
        <Text size={13} weight={700} align={align} numberOfLines={2}>
          {name}
        </Text>
        {texts.length > 0 && (
          <Text size={11} align={align} color={Colors.BLUE}>
            {texts.join(' · ')}
          </Text>
        )}
      </View>
    </View>
  );
});

/**
 * The keys left, right and vertical must match the values of pos, which picks the style. On the
 * right, row-reverse puts the avatar at the outer edge.
 */
const styles = StyleSheet.create({
  player: { alignItems: 'center', gap: scale(8) },
  left: { flexDirection: 'row' },
  right: { flexDirection: 'row-reverse' },
  vertical: { gap: scale(4) },
  words: { flexShrink: 1 },
});
