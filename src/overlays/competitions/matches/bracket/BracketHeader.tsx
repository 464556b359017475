import { CompetitionStage, CompetitionStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, LinkButton, Notice, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';

interface Props {
  competition: Competition;
  stage: CompetitionStage;
}

/** Above a bracket that pools feed: how it is seeded, and a warning while that can still change. */
export const BracketHeader = observer(({ competition, stage }: Props) => {
  const { id, isUserAdmin, manualSeeding, status } = competition;
  const bracket = i18n.s(
    `CompetitionResultsPane:${stage === CompetitionStage.Consolation ? 'consolation_bracket' : 'playoff_bracket'}`,
  );
  return (
    <>
      {status === CompetitionStatus.Started && (
        <View style={styles.seeding}>
          <Text size={14}>
            {i18n.s(`competitions:${manualSeeding ? 'manual_seeding' : 'automatic_seeding'}`)}
          </Text>
          <LinkButton
            label={i18n.s(isUserAdmin ? 'common:update' : 'common:view')}
            onPress={() =>
              stores.services.navigation.post(`/overlays/competitions/${id}/manage-seeds/${stage}`)
            }
          />
        </View>
      )}
      {competition.hasUnfinishedPoolMatches && !manualSeeding && (
        <Notice text={i18n.s('CompetitionResultsPane:playoff_warning', { bracket })} />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  seeding: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
