import { AwardType, PlayerAwardContextType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { awardDrawing } from '~/common/awards';
import i18n from '~/common/i18n';
import { TROPHY_CUPS } from '~/components/players/TrophyRow';
import { StatLineList } from '~/components/sports/StatLineList';
import { cardStyle, Colors, Image, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { NavigationPushTypes } from '~/stores/navigation';
import type { PlayerSportAward } from '~/stores/players';

/** Only the cup shows the place, so screen readers need it in words. */
function placeName(type: AwardType): string | undefined {
  switch (type) {
    case AwardType.CompetitionFirstPlace:
      return i18n.s('stats:trophy.1TPHY');
    case AwardType.CompetitionSecondPlace:
      return i18n.s('stats:trophy.2TPHY');
    case AwardType.CompetitionThirdPlace:
    case AwardType.CompetitionCoThirdPlace:
      return i18n.s('stats:trophy.3TPHY');
    default:
      return undefined;
  }
}

export const TrophyCard = observer(({ trophy }: { trophy: PlayerSportAward }) => {
  const { awardImageKey, awardName, awardType, contextType, contextId, contextName, statLine, ui } = trophy;
  const cup = TROPHY_CUPS[awardType];
  const picture = cup?.() ?? awardDrawing(awardImageKey ?? '');
  const hasResults = contextType === PlayerAwardContextType.Competition;
  const isMonthly = awardType === AwardType.ComnunityMonthlyStreetCred;
  const detail = isMonthly ? `${ui.name} · ${ui.subcontext}` : hasResults && !cup && awardName;
  const openResults = () => {
    const uri = `/overlays/competitions/competition-detail/${contextId}/results`;
    void stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.ADDITION);
  };
  return (
    <View style={[cardStyle, styles.card]}>
      <View style={styles.award}>
        {picture !== undefined && (
          <Image
            alt={placeName(awardType)}
            source={picture}
            loadingDisabled
            resizeMode="contain"
            containStyles={styles.cup}
          />
        )}
        <Text type="note" align="center">
          {ui.awardedMonth} {ui.awardedYear}
        </Text>
      </View>
      <View style={styles.names}>
        <Touchable role={hasResults ? 'link' : undefined} onPress={hasResults ? openResults : undefined}>
          <Text size={15} weight={700} align="center" color={hasResults ? Colors.BLUE : Colors.BLACK}>
            {isMonthly ? ui.context : contextName}
          </Text>
        </Touchable>
        {detail ? (
          <Text size={13} weight={700} align="center">
            {detail}
          </Text>
        ) : null}
        <Text type="note" align="center">
          {trophy.recipientName}
        </Text>
        <StatLineList stats={statLine} size="sm" style={styles.stats} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(12) },
  award: { width: scale(92), alignItems: 'center' },
  cup: { width: scale(70), height: scale(70) },
  names: { flex: 1 },
  stats: { justifyContent: 'center' },
});
