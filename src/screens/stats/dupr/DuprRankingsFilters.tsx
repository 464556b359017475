import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { placeOf } from '~/components/communities/communityNames';
import { ChipRow, FilterChip } from '~/components/ui';
import stores from '~/stores';
import type { DuprRankingsModel } from './DuprRankingsModel';

export const DuprRankingsFilters = observer(({ model }: { model: DuprRankingsModel }) => {
  const { communityId, region, gender } = model;
  const { navigation } = stores.services;
  const community = communityId === null ? undefined : Storage.communities.getById(communityId);
  const regionName = region === null ? i18n.s('common:community') : Storage.communities.regionName(region);
  return (
    <ChipRow>
      <FilterChip
        isOn
        label={community ? placeOf(community.name) : regionName}
        onPress={() =>
          navigation.post('/overlays/select-community', { communityId, region }, model.onUpdateCommunity)
        }
      />
      <FilterChip
        isOn={gender !== null}
        label={i18n.s(gender ? `common:gender.${gender}` : 'common:gender')}
        onPress={() => navigation.post('/overlays/filter-gender', { gender }, model.onUpdateGender)}
      />
    </ChipRow>
  );
});
