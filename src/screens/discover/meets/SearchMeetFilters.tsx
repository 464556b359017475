/*
 * Draws the filter bar above the meets, with chips for sports, dates, free places and distance. A
 * chip is lit, and its label extended, from the filters in the store, so a change made in an
 * overlay shows here by itself. The dates and distance chips open overlays, while the one for free
 * places switches its filter directly.
 */
import { Times } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { FilterChip } from '~/components/ui';
import stores from '~/stores';
import { IndicatorTypes } from '~/stores/app';
import { remainingRange, startOfCalendarDay } from '~/stores/filters';
import { FilterBar, SportsChip } from '../FilterBar';

/** " · Mornings, Evenings | Jan 08 - Jan 11", or empty without a filter. */
function datesSublabel(): string {
  const { activeCommunity, dateRange, times } = stores.states.filters;
  // Having all times of the day selected excludes nothing, so it is treated like having none and
  // does not light the chip.
  const isNarrowed = times.length > 0 && times.length < Object.values(Times).length;
  const parts = isNarrowed ? times.map((time) => i18n.s(`filters:${time}`)).join(', ') : '';
  const range = remainingRange(dateRange, getMoment(activeCommunity?.timezone));
  // The Set merges equal ends, so a range of one day shows its date once and not as a range from
  // itself to itself.
  const days = range
    ? [...new Set([range.from, range.to])].map((day) =>
        startOfCalendarDay(day).format(i18n.s('filters:dates.format')),
      )
    : [];
  const label = [parts, days.join(' - ')].filter(Boolean).join(' | ');
  // An empty label stays empty, without the dot, because the chip takes an empty text as a filter
  // that is off.
  return label && ` · ${label}`;
}

async function onFilterDistance(): Promise<void> {
  const { app, navigation } = stores.services;
  // Read before the wait for the position, so the overlay is posted from the screen on which the
  // chip was pressed, even if another is on top by then.
  const { top } = stores.states.navigation;
  if (!stores.states.app.ui.locationAware) {
    app.ui.indicate(i18n.s('common:geolocate_pending'), undefined, undefined, IndicatorTypes.Warning, 'top');
    // A failure replaces the message with its own.
    if (!(await app.ui.fetchGeolocationCoords())) return;
    app.ui.cancelIndicate();
  }
  // Reached at once when the location is already known, and otherwise just after it was found.
  await navigation.postFrom(top, '/overlays/filter-distance');
}

export const SearchMeetFilters = observer(() => {
  const { filters } = stores.states;
  // The applied limit is shown, which can be missing while a saved limit still waits for a
  // position; the chip is then off.
  const { appliedMaxDistance: limit, distanceUnit, notFull } = filters;
  const dates = datesSublabel();
  return (
    <FilterBar>
      <SportsChip />
      <FilterChip
        label={i18n.s('filters:dates') + dates}
        isOn={dates !== ''}
        onPress={() => stores.services.navigation.post('/overlays/filter-dates')}
      />
      <FilterChip label={i18n.s('common:not_full')} isOn={notFull} onPress={toggleNotFull} />
      <FilterChip
        label={i18n.s('filters:distance') + (limit ? ` · ${limit} ${distanceUnit}` : '')}
        isOn={Boolean(limit)}
        onPress={onFilterDistance}
      />
    </FilterBar>
  );
});

function toggleNotFull(): void {
  const { filters } = stores.states;
  filters.notFull = !filters.notFull;
}
