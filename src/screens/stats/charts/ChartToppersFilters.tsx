import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ChipRow, Colors, FilterChip, IconButton, scale, TextFilters } from '~/components/ui';
import stores from '~/stores';
import { ActiveSportChip } from '../ActiveSportChip';
import { PaneNote } from '../PaneNote';
import type { ChartsModel } from './ChartsModel';

const explain = () =>
  stores.services.navigation.post('/overlays/cms-content/matchups.leaderboard.explanation');

/** The description of the charts, and the choosers of community, sport and team size. */
export const ChartToppersFilters = observer(({ model }: { model: ChartsModel }) => {
  const { activeCommunityId, shortCommunityName } = stores.states.filters;
  const { typeOptions } = model;
  // A different community reloads the pane by itself.
  const switchCommunity = () =>
    stores.services.navigation.post('/overlays/active-community/switch', null, (communityId) => {
      if (communityId === activeCommunityId) void model.load();
    });
  return (
    <>
      <View style={styles.description}>
        <PaneNote text={i18n.s('stats:charts.description')} />
        <IconButton
          icon="ico-info"
          size={16}
          color={Colors.BLUE}
          label={i18n.s('stats:charts.explain')}
          onPress={explain}
          style={styles.info}
        />
      </View>
      <ChipRow>
        <FilterChip isOn label={shortCommunityName} onPress={switchCommunity} />
        <ActiveSportChip onReselect={model.load} />
      </ChipRow>
      {typeOptions.length > 0 && (
        <TextFilters
          options={typeOptions}
          initialValue={model.numUsers}
          onSelect={model.onChangeTypes}
          textSize={13}
          style={styles.sizes}
        />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  description: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  info: { minHeight: scale(20), marginLeft: -scale(16) },
  sizes: { paddingHorizontal: scale(8) },
});
