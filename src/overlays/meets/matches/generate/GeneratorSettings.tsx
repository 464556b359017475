import { MeetMatchGeneratorScheme } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { RowGroup, SwitchRow } from '~/components/forms';
import { Text } from '~/components/ui';
import { Problem } from '../Problem';
import { AdvancedOptions } from './AdvancedOptions';
import { CourtPicker } from './CourtPicker';
import { FormatStrip } from './FormatStrip';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { PlayerPicker } from './PlayerPicker';
import { RankingCriteria } from './RankingCriteria';
import { TeamPicker } from './TeamPicker';

export const GeneratorSettings = observer(({ model }: { model: GenerateMeetMatchesModel }) => {
  const { selectedFormat, prioritizeLeastMatches } = model;
  const isLadder = selectedFormat === MeetMatchGeneratorScheme.LadderRun;
  return (
    <ScrollView>
      {model.availableFormats.length > 1 && <FormatStrip model={model} />}
      <View style={styles.settings}>
        {selectedFormat ? (
          <>
            <Text type="body" color={Colors.DARKGRAY}>
              {i18n.s(`MeetMatches:formats.${selectedFormat}.description`)}
            </Text>
            {isLadder && <RankingCriteria model={model} />}
            <CourtPicker model={model} />
            {isLadder && (
              <RowGroup>
                <SwitchRow
                  icon="ico-people"
                  title={i18n.s('MeetMatches:least_matches')}
                  value={prioritizeLeastMatches}
                  onChange={(isOn) => (model.prioritizeLeastMatches = isOn)}
                />
              </RowGroup>
            )}
            {model.isByTeams ? (
              <TeamPicker model={model} />
            ) : (
              !(model.takesEverybody && model.hasEnoughTeams) && <PlayerPicker model={model} />
            )}
            <AdvancedOptions model={model} canToggle={!isLadder} />
          </>
        ) : (
          <Problem text={i18n.s('MeetMatches:select_format')} />
        )}
      </View>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  settings: { gap: verticalScale(10), padding: scale(16), paddingBottom: scale(60) },
});
