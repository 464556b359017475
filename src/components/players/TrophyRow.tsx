/*
 * Shows up to two trophies side by side, each with a cup if it has one and a name. `TROPHY_CUPS`
 * and `placeName` both go by the award type and cover the same podium places, so a new place needs
 * an entry in each. `trophyName` uses `placeName` when there is no context to name.
 */
import { AwardType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Image, Text } from '~/components/ui';
import { Trophies } from '~/components/ui/artwork';
import type { PlayerSportAward } from '~/stores/players';

/**
 * Holds functions, so a picture is made when a row is drawn. Joint third shares the cup of third
 * place.
 */
export const TROPHY_CUPS: Partial<Record<AwardType, () => ReturnType<typeof Trophies.first>>> = {
  [AwardType.CompetitionFirstPlace]: Trophies.first,
  [AwardType.CompetitionSecondPlace]: Trophies.second,
  [AwardType.CompetitionThirdPlace]: Trophies.third,
  [AwardType.CompetitionCoThirdPlace]: Trophies.third,
};
/**
 * These are taken from the front of the list, so it has to arrive with the newest first.
 */
const SHOWN = 2;

/** Only the cup shows the place, so screen readers need it in words. */
export function placeName(type: AwardType): string | undefined {
  switch (type) {
    case AwardType.CompetitionFirstPlace:
      return i18n.s('stats:trophy.1TPHY');
    case AwardType.CompetitionSecondPlace:
      return i18n.s('stats:trophy.2TPHY');
    case AwardType.CompetitionThirdPlace:
    case AwardType.CompetitionCoThirdPlace:
      return i18n.s('stats:trophy.3TPHY');
    default:
      // `trophyName` then falls back to the award's own name.
      return undefined;
  }
}

/**
 * The competition, or what was won if that is private. Of a monthly award what it was for, such as "Most street cred ·
 * Footwork".
 */
export const trophyName = ({ awardName, awardType, contextName, ui }: PlayerSportAward): string =>
  awardType === AwardType.ComnunityMonthlyStreetCred
    ? `${ui.context} · ${ui.name}`
    : contextName || (placeName(awardType) ?? awardName);

/** A player's most recent trophies. */
export const TrophyRow = ({ trophies }: { trophies: readonly PlayerSportAward[] }) =>
  trophies.length > 0 && (
    <View style={styles.row}>
      {trophies.slice(0, SHOWN).map((trophy) => {
        // Undefined for awards that aren't podium places, which show their name alone.
        const cup = TROPHY_CUPS[trophy.awardType];
        return (
          <View key={trophy.awardId} style={styles.trophy}>
            {cup && <Image source={cup()} loadingDisabled resizeMode="contain" containStyles={styles.cup} />}
            <Text type="note" numberOfLines={2} style={styles.name}>
              {trophyName(trophy)}
            </Text>
          </View>
        );
      })}
    </View>
  );

/**
 * Two trophies share the width equally, and a single one gets all of it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(12) },
  trophy: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  cup: { width: scale(30), height: scale(30) },
  name: { flex: 1 },
});
