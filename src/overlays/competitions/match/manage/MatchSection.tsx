/*
 * Heads the manage sheet with the stage of the match and its two sides. `MatchSection` gets the
 * stage from `stageLine`, which gives null outside pool play so that the line is left out, and
 * draws a `Side` on either side of an "x". The plate behind it is exported, because the sheet's
 * done button wears the same one.
 */
import { CompetitionMatchStatus, CompetitionStage } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import type { SideNumber } from '~/components/competitions/matchRoles';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Colors, scale, Text } from '~/components/ui';
import { CompetitionDrawFormat } from '~/stores/competitions';
import { poolTitle } from '../../matches/titles';
import { type MatchProps, sideOf } from '../../matches/card/sides';
import { sideName } from '../sideName';

/** Only pool play has stages. */
function stageLine({ competition, match }: MatchProps): string | null {
  if (competition.drawFormatData.value !== CompetitionDrawFormat.PoolPlay) return null;
  if (match.stage === CompetitionStage.Consolation)
    return i18n.s('UpsertMatchFormatOverlay:consolation_stage');
  if (match.stage === CompetitionStage.Playoff) return i18n.s('UpsertMatchFormatOverlay:playoffs_stage');
  const stage = i18n.s('UpsertMatchFormatOverlay:pool_stage');
  // The match's own group comes first, and the first team's group fills in when it has none. If
  // neither is known, the line is the stage alone, without a dash.
  const group = match.group ?? match.team1?.group;
  return group ? `${stage} - ${poolTitle(group)}` : stage;
}

/** Which match the sheet is about, in white on the backdrop. */
export const MatchSection = observer((props: MatchProps) => {
  const stage = stageLine(props);
  return (
    <View style={styles.section}>
      {stage && (
        <Text type="groupLabel" color={Colors.WHITE} align="center">
          {stage}
        </Text>
      )}
      <View style={styles.sides}>
        <Side {...props} side={1} />
        <Text type="item" color={Colors.WHITE}>
          x
        </Text>
        <Side {...props} side={2} />
      </View>
    </View>
  );
});

/**
 * Side 1 is the mirror image of side 2: its row is reversed and its name aligned right. Both
 * avatars therefore sit next to the "x", with the names on the outside.
 */
const Side = observer((props: MatchProps & { side: SideNumber }) => {
  const { competition, match, side } = props;
  const { team, hasForfeited } = sideOf(match, side);
  // A forfeit dims the avatar only until the match is completed. After that, both sides look alike
  // here.
  const isDimmed = hasForfeited && match.status !== CompetitionMatchStatus.Completed;
  return (
    <View style={[styles.side, side === 1 && styles.mirrored]}>
      <View aria-hidden style={isDimmed && styles.dimmed}>
        <TeamAvatar competition={competition} team={team} size={26} />
      </View>
      <Text
        type="item"
        color={Colors.WHITE}
        align={side === 1 ? 'right' : 'left'}
        numberOfLines={2}
        style={styles.name}
      >
        {sideName(props, side)}
      </Text>
    </View>
  );
});

/** Opaque, or the text of the page beneath would show through white text. */
export const PLATE = { borderRadius: scale(16), backgroundColor: '#463700' };

/**
 * `PLATE` is spread last, so its radius and background would win over the same keys set before it.
 */
const styles = StyleSheet.create({
  section: { gap: scale(6), padding: scale(10), ...PLATE },
  sides: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  mirrored: { flexDirection: 'row-reverse' },
  dimmed: { opacity: 0.6 },
  name: { flex: 1 },
});
