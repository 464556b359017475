/*
 * Lets an organiser put a match on a court with one tap, or take it off again. `CourtSection` lays
 * the court names out in pages of tiles and runs `toggleCourt` through an `AsyncAction`. That
 * function first makes sure that the names are stored, then saves the position, and the sheet
 * closes only if both went well. Without any courts, a note and a link to the court editor take
 * the place of the tiles.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { AsyncAction } from '~/components/forms';
import { Carousel, Colors, LinkButton, scale, Text, Touchable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import stores from '~/stores';
import { courtNames, courtWord, hasStoredCourts } from '../../lifecycle/courts';
import type { MatchProps } from '../../matches/card/sides';
import { post } from '../links';
import { SectionCard } from './SectionCard';

/**
 * Goes with the 25% width of a slot: four tiles fill one page of the carousel.
 */
const PER_PAGE = 4;

/** Picks a court, or clears the current one. A match stores only a position, so default names are saved first. */
export async function toggleCourt({ competition, match }: MatchProps, index: number): Promise<boolean> {
  const services = stores.services.competitions;
  if (!hasStoredCourts(competition)) {
    // One copy serves both the request and the local theme below, so they hold the same names in
    // the same order.
    const sublocationLabels = [...courtNames(competition)];
    const { isSuccess } = await services.competition.updateCompetitionTheme(competition.id, {
      sublocationLabels,
    });
    // The match is left untouched when the names can't be saved, or it would hold a position in a
    // list that isn't stored.
    if (!isSuccess) return false;
    // The local theme is updated from the server's form of the field, in snake case, while the
    // request takes camel case.
    competition.theme.parseJson({ sublocation_labels: sublocationLabels });
  }
  // Null means no court, since 0 is the first one. On a match at court 2, tapping index 2 sends
  // null and tapping index 0 sends 0.
  const sublocationIdx = match.sublocationIdx === index ? null : index;
  return (await services.match.scheduleMatch(competition.id, match, { sublocationIdx })).isSuccess;
}

export const CourtSection = observer((props: MatchProps & { onClose: () => void }) => {
  const { competition, match, onClose } = props;
  // Made once per mounted section, so the action outlives re-renders and works with the props of
  // the first one. A failed save returns false, which skips `onClose` and leaves the sheet open
  // for another try.
  const [pick] = useState(
    () => new AsyncAction(async (index: number) => (await toggleCourt(props, index)) && onClose()),
  );
  const word = courtWord(competition);
  // The index is attached before the list is cut into pages, because a tile needs its position
  // among all courts. With six courts, the first tile of the second page is index 4, not 0.
  const courts = courtNames(competition).map((name, index) => ({ name, index }));
  const editLink = (key: string) => (
    <LinkButton
      label={i18n.s(`ManageMatchActionsheetOverlay:${key}`, { sublocation: word.toLowerCase() })}
      onPress={() => post(`/overlays/competitions/manage-competition-sublocations/${competition.id}`)}
    />
  );
  if (!courts.length)
    return (
      <SectionCard icon="ico-map-pin" title={word}>
        <View style={styles.empty}>
          <Text type="note">
            {i18n.s('ManageMatchActionsheetOverlay:empty_court', { sublocation: word.toLowerCase() })}
          </Text>
          {editLink('add_a_court')}
        </View>
      </SectionCard>
    );
  const chosen = match.sublocationIdx;
  return (
    <SectionCard icon="ico-map-pin" title={word} action={editLink('customize')}>
      <Carousel
        items={chunk(courts, PER_PAGE)}
        keyOf={(_, page) => page}
        renderItem={(page) => (
          <View style={styles.page}>
            {page.map(({ name, index }) => (
              <View key={index} style={styles.slot}>
                <Touchable
                  {...selectedState(index === chosen)}
                  onPress={() => pick.run(index)}
                  style={[styles.tile, index === chosen && styles.chosen]}
                >
                  <Text size={12} weight={index === chosen ? 800 : 600} align="center" numberOfLines={2}>
                    {name}
                  </Text>
                </Touchable>
              </View>
            ))}
          </View>
        )}
      />
    </SectionCard>
  );
});

/**
 * The minimum height of a tile grows with the scale but doesn't drop below 44, which keeps it easy
 * to hit on small screens.
 */
const styles = StyleSheet.create({
  empty: { alignItems: 'center' },
  page: { flexDirection: 'row' },
  slot: { width: '25%', paddingHorizontal: scale(4) },
  tile: {
    flexGrow: 1,
    justifyContent: 'center',
    minHeight: Math.max(scale(44), 44),
    paddingHorizontal: scale(2),
    borderWidth: 1,
    borderColor: Colors.LIGHTGRAY,
    borderRadius: scale(12),
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
