import { observer } from 'mobx-react-lite';
import { RefreshControl, SectionList } from 'react-native';
import { Loader } from '~/common/loading';
import { chunk } from '~/common/utilities';
import type { Meet, MeetMatch } from '~/stores/meets';
import { GridFooter } from './GridFooter';
import { MatchPair } from './MatchPair';
import { MeetMatchesByes } from './MeetMatchesByes';
import { RoundHeader } from './RoundHeader';
import { groupByRound } from './rounds';

interface Props {
  meet: Meet;
  matches: readonly MeetMatch[];
  /** The keys of the expanded rounds. Observable, and changed in place. */
  activeRounds: { has(round: number): boolean; add(round: number): unknown; delete(round: number): boolean };
  showByes: boolean;
  loader: Loader<unknown>;
}

/** Reads no scores itself, so that a new result renders only its card and its round's header. */
export const MeetMatchesGrid = observer(({ meet, matches, activeRounds, showByes, loader }: Props) => {
  const sections = groupByRound(matches).map((section) => {
    const isOpen = activeRounds.has(section.round);
    return { ...section, key: String(section.round), isOpen, data: isOpen ? chunk(section.matches, 2) : [] };
  });
  return (
    <SectionList
      sections={sections}
      keyExtractor={([first]) => first!.id}
      renderSectionHeader={({ section: { round, ...section } }) => (
        <RoundHeader
          meet={meet}
          round={round}
          matches={section.matches}
          isOpen={section.isOpen}
          onToggle={() => activeRounds.delete(round) || activeRounds.add(round)}
        />
      )}
      renderItem={({ item, section }) => (
        <MatchPair meet={meet} matches={item} isFullWidth={section.matches.length === 1} />
      )}
      renderSectionFooter={({ section }) =>
        showByes && section.isOpen ? <MeetMatchesByes meet={meet} matches={section.matches} /> : null
      }
      ListFooterComponent={<GridFooter meet={meet} />}
      refreshControl={
        <RefreshControl refreshing={loader.isRefreshing} onRefresh={() => void loader.refresh()} />
      }
      stickySectionHeadersEnabled
      windowSize={5}
    />
  );
});
