/*
 * Lets an organiser choose the referees of a match from staff, teams or players. The chosen tab
 * decides which candidates are listed, and these are cut into pages for a carousel. A tap goes to
 * `toggleReferee`, and the selection is read back from the match's own rows, not from local state.
 * The state kept here is the tab and the current page, and the two have to change together. The
 * header shows a short strip of the current referees.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { Carousel, Colors, FilterChip, scale, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import type { MatchProps } from '../../matches/card/sides';
import { RefereeCard, RefereePicture } from './RefereeCard';
import {
  type RefereeCandidate,
  refereeCandidates,
  refereesOf,
  type RefereeTab,
  toggleReferee,
} from './referees';
import { SectionCard } from './SectionCard';

/**
 * Cards are a fifth of the row wide, so ten of them make two rows per page.
 */
const PER_PAGE = 10;
/**
 * With five referees, the strip shows three faces and "+2".
 */
const MAX_FACES = 3;
const LABELS = { staff: 'competitions:staff', teams: 'common:teams', players: 'common:players' };

/** Each tap assigns or unassigns a referee at once. */
export const RefereeSection = observer((props: MatchProps) => {
  const { competition } = props;
  const [tab, setTab] = useState<RefereeTab>('staff');
  const [slide, setSlide] = useState(0);
  // Single play has no teams tab.
  const tabs: RefereeTab[] = competition.isSinglePlayer
    ? ['staff', 'players']
    : ['staff', 'teams', 'players'];
  // A card counts as active when this list includes its candidate, and `includes` compares by
  // identity. Both lists must therefore hold the competition's own objects, not copies.
  const referees = refereesOf(props);
  // With 23 candidates this gives pages of 10, 10 and 3. An empty list gives no pages, and the
  // note is shown instead.
  const pages = chunk(refereeCandidates(props, tab), PER_PAGE);
  // The carousel is keyed by tab, so another tab mounts a new one. Without the reset, a slide of 3
  // left from the old tab would leave page 0 out of reach and blank. Tapping the current tab
  // mounts nothing, so the slide has to stay as it is, or the visible page could vanish.
  const select = (key: RefereeTab) => {
    if (key !== tab) setSlide(0);
    setTab(key);
  };
  return (
    <SectionCard
      icon="ico-ref"
      title={i18n.s('common:referee')}
      action={<SelectedReferees competition={competition} referees={referees} />}
    >
      <View style={styles.tabs}>
        {tabs.map((key) => (
          <FilterChip key={key} label={i18n.s(LABELS[key])} isOn={key === tab} onPress={() => select(key)} />
        ))}
      </View>
      {pages.length ? (
        <Carousel
          key={tab}
          items={pages}
          keyOf={(_, page) => page}
          onIndexChange={setSlide}
          dotsStyle={styles.dots}
          renderItem={(candidates, page) =>
            // Hundreds of players may be candidates, so only the pages within reach are rendered.
            Math.abs(page - slide) <= 1 && (
              <View style={styles.page}>
                {candidates.map((candidate) => (
                  <RefereeCard
                    key={candidate.id}
                    competition={competition}
                    candidate={candidate}
                    isActive={referees.includes(candidate)}
                    onPress={() => toggleReferee(props, candidate)}
                  />
                ))}
              </View>
            )
          }
        />
      ) : (
        <Text type="note" align="center" style={styles.empty}>
          {i18n.s('ManageMatchActionsheetOverlay:empty_players')}
        </Text>
      )}
    </SectionCard>
  );
});

/**
 * The strip is read out as one image whose label names all the referees, including those hidden
 * behind the count.
 */
const SelectedReferees = observer((props: { competition: Competition; referees: RefereeCandidate[] }) => {
  const { competition, referees } = props;
  if (!referees.length) return <Text type="note">{i18n.s('MeetDetailParticipantsComponent:none')}</Text>;
  return (
    <View accessible role="img" aria-label={referees.map(({ name }) => name).join(', ')} style={styles.strip}>
      {referees.slice(0, MAX_FACES).map((referee) => (
        <View key={referee.id} style={styles.face}>
          <RefereePicture competition={competition} candidate={referee} size={26} />
        </View>
      ))}
      {referees.length > MAX_FACES && (
        <View style={[styles.face, styles.count]}>
          <Text size={11} weight={700}>{`+${referees.length - MAX_FACES}`}</Text>
        </View>
      )}
    </View>
  );
});

/**
 * The negative margin makes the faces overlap, and their white padding keeps them apart visually.
 * A picture of 26 with 2 on both sides comes to 30, the width of the count.
 */
const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8), paddingHorizontal: scale(4) },
  page: { flexDirection: 'row', flexWrap: 'wrap', rowGap: scale(6) },
  dots: { flexWrap: 'wrap' },
  empty: { marginVertical: scale(24) },
  strip: { flexDirection: 'row' },
  face: { marginLeft: scale(-8), padding: scale(2), borderRadius: scale(15), backgroundColor: Colors.WHITE },
  count: {
    width: scale(30),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.PALEBLUE,
  },
});
