/*
 * Puts the matches tab together: a summary bar, the filter chips and the one pane that the active
 * filter selects. The chosen filter and the set of active rounds live here, above the panes, so
 * they outlast a switch between them. Hosts also get a floating button that opens the match
 * editor.
 */
import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import type { OnVisit } from '~/components/tabs';
import { FloatingButton } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { MeetMatchesGrid } from './grid/MeetMatchesGrid';
import { roundKeyOf } from './grid/rounds';
import { openMatchEditor } from './links';
import { type MeetMatchesFilter, MeetMatchesFilters } from './MeetMatchesFilters';
import { MeetMatchesManageBar } from './MeetMatchesManageBar';
import { MeetMatchesStats } from './MeetMatchesStats';
import { playsIn } from './sides';
import { MeetMatchesStandings } from './standings/MeetMatchesStandings';

interface Props {
  meet: Meet;
  loader: Loader<unknown>;
  onVisit: OnVisit;
}

export const MeetMatchesContent = observer(({ meet, loader, onVisit }: Props) => {
  const [chosen, setChosen] = useState<MeetMatchesFilter>('matches');
  // The initializer runs on the first render only, so the set starts with the round keys of the
  // matches known then. It can't live in the grid: the grid is keyed by filter and remounts when
  // switching between all matches and the user's own.
  const [activeRounds] = useState(() => observable.set(meet.matches.map(roundKeyOf)));
  const own = meet.userParticipant;
  // A user who is not a participant has no own matches, which also hides that chip.
  const userMatches = own ? meet.matches.filter((match) => playsIn(match, own)) : [];
  // Falls back without changing the choice. If the user's last match goes away, the full list
  // shows, and the own matches return as soon as there is one again.
  const filter = chosen === 'my_matches' && !userMatches.length ? 'matches' : chosen;
  return (
    <View style={styles.page}>
      <MeetMatchesManageBar meet={meet} />
      <MeetMatchesFilters
        meet={meet}
        hasUserMatches={userMatches.length > 0}
        activeFilter={filter}
        onChangeFilter={setChosen}
      />
      {filter === 'standings' && <MeetMatchesStandings meet={meet} />}
      {filter === 'stats' && <MeetMatchesStats meet={meet} onVisit={onVisit} />}
      {(filter === 'matches' || filter === 'my_matches') && (
        <MeetMatchesGrid
          key={filter}
          meet={meet}
          matches={filter === 'matches' ? meet.matches : userMatches}
          activeRounds={activeRounds}
          showByes={filter === 'matches'}
          loader={loader}
        />
      )}
      {own?.isHost && (
        <FloatingButton
          icon="ico-plus"
          label={i18n.s('matches:add_match')}
          onPress={() => openMatchEditor(meet)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
});
