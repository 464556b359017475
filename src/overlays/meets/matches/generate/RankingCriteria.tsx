import { CalculatedRankingCriteria } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { ChoicePill } from '~/components/ui';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { PickerHeading } from './PickerHeading';

export const RankingCriteria = observer(({ model }: { model: GenerateMeetMatchesModel }) => (
  <View>
    <PickerHeading title={i18n.s('MeetMatches:ranking_criteria')} />
    <View style={styles.pills}>
      {Object.values(CalculatedRankingCriteria).map((criterion) => (
        <ChoicePill
          key={criterion}
          label={i18n.s(`MeetMatches:formats.LADDER_RUN.ranking_criteria.${criterion}`)}
          isChosen={criterion === model.rankingCriteria}
          onPress={() => (model.rankingCriteria = criterion)}
        />
      ))}
    </View>
  </View>
));

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(6) },
});
