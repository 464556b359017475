/*
 * Lists the recipients of one kind of kudos, with the number each received, for a meet or a
 * competition. The route data names the activity and the dimension, both are looked up in the
 * stores, and nothing is fetched here. If the activity is not in the store, an unavailable notice
 * takes the place of the list.
 */
import { KudoReferenceType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { dimensionName } from '~/components/kudos/dimensionName';
import { groupKudos } from '~/components/kudos/groupKudos';
import { KudoTile } from '~/components/kudos/KudoTile';
import { TileRow } from '~/components/kudos/TileRow';
import {
  Colors,
  EmptyState,
  FlashList,
  Images,
  OverlayHeader,
  TransitionConfig,
  TransitionTypes,
} from '~/components/ui';

/**
 * Recipients are cut into rows of this size: 14 of them give rows of 6, 6 and 2. TileRow gets the
 * same number, so that it knows the full width of a short last row.
 */
const COLUMNS = 6;

/** Everybody who received kudos of one dimension in an activity. The page below has loaded the kudos. */
export default class KudoDetailOverlay extends BaseOverlay<{
  referenceType: string;
  referenceId: string;
  kudoDimensionKey: string;
}> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP, 200);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN, 200);

  private get reference() {
    const { referenceType, referenceId } = this.route.data;
    const { competitions, meets } = this.stores.states;
    // Route data holds strings, so the type is converted before the comparison. Whatever is not a
    // meet is looked up as a competition.
    return Number(referenceType) === KudoReferenceType.Meet
      ? meets.getByMeetId(referenceId)
      : competitions.getCompetitionById(referenceId);
  }

  override template() {
    const { reference } = this;
    const key = this.route.data.kudoDimensionKey;
    const dimension = reference?.sport?.kudo_dimensions.find((entry) => entry.key === key);
    // The title comes from the sport's dimensions and the recipients from the kudos. If nobody
    // received this dimension, the group is undefined and the list is empty, but the title still
    // shows.
    const group = groupKudos(reference?.kudos ?? []).find((entry) => entry.dimension.key === key);
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={dimensionName(reference?.sport, dimension)}
          showBackButton
          onBack={this.close}
        />
        {reference ? (
          <FlashList
            data={chunk(group?.recipients ?? [], COLUMNS)}
            keyExtractor={([first]) => String(first!.userId)}
            renderItem={({ item: row }) => (
              <TileRow columns={COLUMNS}>
                {row.map(({ userId, count }) => (
                  <KudoTile key={userId} userId={userId} caption={`x${count}`} isSmall />
                ))}
              </TileRow>
            )}
          />
        ) : (
          <EmptyState picture={Images._404()} title={i18n.s('UnavailablePageSharedComponent:title')} />
        )}
      </View>
    );
  }
}

/**
 * Filling the screen gives the list a bounded height, which FlashList needs to work out what to
 * render.
 */
const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
