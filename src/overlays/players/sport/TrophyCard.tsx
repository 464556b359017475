/*
 * Draws one award as a card, with picture and month on the left and name, detail, recipient and
 * statistics on the right. Two independent questions shape it: whether the award type has a cup
 * drawing, and whether it belongs to a competition that can be opened. Monthly awards take their
 * wording from the ui fields instead.
 */
import { AwardType, PlayerAwardContextType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { awardDrawing } from '~/common/awards';
import { placeName, TROPHY_CUPS, trophyName } from '~/components/players/TrophyRow';
import { StatLineList } from '~/components/sports/StatLineList';
import { cardStyle, Colors, Image, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { NavigationPushTypes } from '~/stores/navigation';
import type { PlayerSportAward } from '~/stores/players';

export const TrophyCard = observer(({ trophy }: { trophy: PlayerSportAward }) => {
  const { awardImageKey, awardName, awardType, contextType, contextId, contextName, statLine, ui } = trophy;
  // Undefined for award types without a cup, which both changes the picture and permits the detail
  // line below.
  const cup = TROPHY_CUPS[awardType];
  // The cup comes first, then the drawing for the award's image key. If neither gives a picture,
  // the image is left out and the date stands alone.
  const picture = cup?.() ?? awardDrawing(awardImageKey ?? '');
  const isOfCompetition = contextType === PlayerAwardContextType.Competition;
  // A private competition has no name here.
  const hasResults = isOfCompetition && contextName !== '';
  // Replaces the trophy name by ui.context and takes precedence over the competition case in the
  // detail.
  const isMonthly = awardType === AwardType.ComnunityMonthlyStreetCred;
  // Three outcomes: a monthly award joins its name and subcontext with a dot; a named
  // competition's award without a cup shows the award name; anything else gives a falsy value and
  // no line.
  const detail = isMonthly ? `${ui.name} · ${ui.subcontext}` : hasResults && !cup && awardName;
  // Attached only when hasResults is true, so contextId is a competition's id whenever this runs.
  // The undefined argument is the place of the return callback, which is not needed here.
  const openResults = () => {
    const uri = `/overlays/competitions/competition-detail/${contextId}/results`;
    void stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.ADDITION);
  };
  // Role, handler and colour all follow hasResults, so a title that leads nowhere neither looks
  // like a link nor is announced as one.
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
            {isMonthly ? ui.context : trophyName(trophy)}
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

/**
 * The award column has a fixed width, so names start at the same place on each card, with or
 * without a picture.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(12) },
  award: { width: scale(92), alignItems: 'center' },
  cup: { width: scale(70), height: scale(70) },
  names: { flex: 1 },
  stats: { justifyContent: 'center' },
});
