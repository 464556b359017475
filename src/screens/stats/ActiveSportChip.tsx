import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { sportName } from '~/components/sports/sportNames';
import { FilterChip } from '~/components/ui';
import stores from '~/stores';

/** Switches the active sport, for users who have several. `onReselect` runs when the choice changes nothing. */
export const ActiveSportChip = observer(({ onReselect }: { onReselect: () => void }) => {
  const { user, filters } = stores.states;
  if (user.sportIds.length < 2) return null;
  const sport = filters.activeSport;
  const open = () =>
    stores.services.navigation.post('/overlays/active-sport/switch', null, (sportId) => {
      if (sportId === sport?.id) onReselect();
    });
  const label = i18n.s('common:sports') + (sport ? ` · ${sportName(sport)}` : '');
  return <FilterChip label={label} isOn={!!sport} onPress={open} />;
});
