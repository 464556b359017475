/*
 * Shows the sports that the editor offers as radio tiles, with the draft's sport marked. A press
 * goes to `selectSport`, which changes the draft, and the observer then redraws the tiles from it.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { sportName } from '~/components/sports/sportNames';
import { Colors, scale, SPORT_ICON_MAP, SvgIcon, Tappable, Text } from '~/components/ui';
import type { CompetitionEditor } from '../CompetitionEditor';

/**
 * `selectSport` can be taken off the editor like this because it is a bound action. `sports` may
 * hold a single entry, as when an existing competition is edited, and then one tile appears.
 */
export const SportTiles = observer(
  ({ editor: { draft, selectSport, sports } }: { editor: CompetitionEditor }) => (
    <RadioGroup
      label={i18n.s('UpsertMeetOverlay:sport_header')}
      heading="none"
      look="line"
      options={sports.map((sport) => ({
        value: sport.id,
        label: sportName(sport),
        icon: SPORT_ICON_MAP[sport.key],
      }))}
      value={draft.sportId}
      onChange={selectSport}
      renderOption={({ label, icon, isChosen, onPress }) => (
        <Tappable
          role="radio"
          aria-checked={isChosen}
          onPress={onPress}
          style={[styles.tile, isChosen && styles.selected]}
        >
          <SvgIcon name={icon} size={28} />
          <Text size={11} weight={isChosen ? 700 : 500}>
            {label}
          </Text>
        </Tappable>
      )}
    />
  ),
);

/**
 * `selected` changes colours only and keeps the border width, so choosing a tile doesn't shift its
 * neighbours.
 */
const styles = StyleSheet.create({
  tile: {
    minWidth: scale(74),
    minHeight: scale(70),
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(2),
    padding: scale(6),
    borderWidth: scale(1),
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
  },
  selected: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
