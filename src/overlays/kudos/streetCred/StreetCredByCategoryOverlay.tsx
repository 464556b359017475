/*
 * Shows the user's score, rank and givers in each dimension of the active sport. The timeframe
 * sheet it extends drives the loader and calls `renderFigures` with the result. The loaded figures
 * are filtered by sport at render time, so the same response can serve another sport.
 */
import type { Sport } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PlaceColors } from '~/common/colors';
import i18n from '~/common/i18n';
import { dimensionName } from '~/components/kudos/dimensionName';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { UserKudo } from '~/stores/kudos';
import { Cred } from '../Cred';
import { CredPill } from '../CredPill';
import { TimeframeLoader } from '../TimeframeLoader';
import { CardsLoading } from './CardsLoading';
import { GiversCard } from './GiversCard';
import { NoKudos } from './NoKudos';
import { TimeframeSheet } from './TimeframeSheet';

/** The user's own street cred, one card per dimension. */
export default class StreetCredByCategoryOverlay extends TimeframeSheet<readonly UserKudo[]> {
  protected readonly title = i18n.s('stats:street_cred.by_category');
  protected readonly skeleton = <CardsLoading />;
  /**
   * The user id is read when a load runs. The `!` assumes a signed-in user by then.
   */
  protected readonly loader = new TimeframeLoader<readonly UserKudo[]>((timeframe) =>
    this.stores.services.kudos.loadUserKudosByUser(this.stores.states.user.userId!, timeframe),
  );

  /**
   * A dimension that is not in this sport yields an empty array, which `flatMap` drops: of three
   * entries with one from another sport, two cards remain. The empty state therefore also appears
   * when all the kudos belong to other sports.
   */
  protected renderFigures(userKudos: readonly UserKudo[], sport: Sport) {
    // The response covers all of the user's sports.
    const cards = userKudos.flatMap((userKudo) => {
      const dimension = sport.kudo_dimensions.find(({ id }) => id === userKudo.kudoDimensionId);
      return dimension ? [this.renderCard(userKudo, dimensionName(sport, dimension))] : [];
    });
    return cards.length ? (
      <ScrollView contentContainerStyle={styles.content}>{cards}</ScrollView>
    ) : (
      <NoKudos />
    );
  }

  private renderCard({ kudoDimensionId, ranking, score, sources, totalKudos }: UserKudo, name: string) {
    // Ranks start at 1 and the colours at 0, so rank 1 takes the first colour. A rank beyond the
    // colours gets none and falls back to the white pill with a border.
    const medal = PlaceColors[ranking - 1];
    return (
      <GiversCard key={kudoDimensionId} givers={sources}>
        <View style={styles.facts}>
          <View style={styles.name}>
            <Text type="item">{name}</Text>
            <CredPill label={`#${ranking}`} style={medal ? { backgroundColor: medal } : styles.noMedal} />
          </View>
          <Text type="note">
            {i18n.s('StatsSection:num_kudos_giving', { numKudos: totalKudos, numUsers: sources.length })}
          </Text>
        </View>
        <Cred score={score} size={17} />
      </GiversCard>
    );
  }
}

/**
 * `name` wraps, so the rank moves below a long dimension name instead of being squeezed.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: verticalScale(32) },
  facts: { flex: 1 },
  name: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: scale(8) },
  noMedal: { backgroundColor: Colors.WHITE, borderWidth: 1, borderColor: Colors.LIGHTGRAY },
});
