/*
 * Shows the chips that switch between the panes of the matches tab. It keeps no choice of its own:
 * the parent passes the active filter in and gets each press back through onChangeFilter.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { ChipRow, FilterChip } from '~/components/ui';
import type { Meet } from '~/stores/meets';

/**
 * Each value is also the last part of a translation key, so a new filter needs a text under
 * MeetMatches:filters.
 */
export type MeetMatchesFilter = 'standings' | 'matches' | 'my_matches' | 'stats';

interface Props {
  meet: Meet;
  hasUserMatches: boolean;
  activeFilter: MeetMatchesFilter;
  onChangeFilter: (filter: MeetMatchesFilter) => void;
}

/** Only meets that ended before 12 April 2023 (device time) have a stats pane. */
const hasStats = ({ sport, endDateTime }: Meet) =>
  Boolean(sport?.stats.length) && endDateTime * 1000 < new Date(2023, 3, 12).getTime();

export const MeetMatchesFilters = observer(
  ({ meet, hasUserMatches, activeFilter, onChangeFilter }: Props) => {
    // The order here is the order of the chips; these two are there for every meet.
    const filters: MeetMatchesFilter[] = ['standings', 'matches'];
    if (hasUserMatches) filters.push('my_matches');
    if (hasStats(meet)) filters.push('stats');
    return (
      <ChipRow>
        {filters.map((filter) => (
          <FilterChip
            key={filter}
            label={i18n.s(`MeetMatches:filters.${filter}`)}
            isOn={filter === activeFilter}
            onPress={() => onChangeFilter(filter)}
          />
        ))}
      </ChipRow>
    );
  },
);
