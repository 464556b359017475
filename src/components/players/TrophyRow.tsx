import { AwardType } from 'contract';
import { StyleSheet, View } from 'react-native';
import { scale } from '~/common/scaling';
import { Image, Text } from '~/components/ui';
import { Trophies } from '~/components/ui/artwork';
import type { PlayerSportAward } from '~/stores/players';

export const TROPHY_CUPS: Partial<Record<AwardType, () => ReturnType<typeof Trophies.first>>> = {
  [AwardType.CompetitionFirstPlace]: Trophies.first,
  [AwardType.CompetitionSecondPlace]: Trophies.second,
  [AwardType.CompetitionThirdPlace]: Trophies.third,
  [AwardType.CompetitionCoThirdPlace]: Trophies.third,
};
const SHOWN = 2;

/** The competition; of a monthly award what it was for, such as "Most street cred · Footwork". */
const trophyName = ({ awardType, contextName, ui }: PlayerSportAward) =>
  awardType === AwardType.ComnunityMonthlyStreetCred ? `${ui.context} · ${ui.name}` : contextName;

/** A player's most recent trophies. */
export const TrophyRow = ({ trophies }: { trophies: readonly PlayerSportAward[] }) =>
  trophies.length > 0 && (
    <View style={styles.row}>
      {trophies.slice(0, SHOWN).map((trophy) => {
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

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(12) },
  trophy: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  cup: { width: scale(30), height: scale(30) },
  name: { flex: 1 },
});
