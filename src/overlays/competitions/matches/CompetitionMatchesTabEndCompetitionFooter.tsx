import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, Footer, scale, Text } from '~/components/ui';
import stores from '~/stores';
import { type Competition, CompetitionUIStatus } from '~/stores/competitions';

/** Lets an organiser end the competition once every match is settled. */
export const CompetitionMatchesTabEndCompetitionFooter = observer(
  ({ competition }: { competition: Competition }) => {
    if (!competition.isUserAdmin || competition.UIStatus !== CompetitionUIStatus.Complete) return null;
    return (
      <Footer style={styles.footer}>
        <Text size={13} color={Colors.RED} align="center">
          {i18n.s('CompetitionDetailFooterComponent:all_matches_are_finalized')}
        </Text>
        <Button
          type="red-bg"
          fullWidth
          label={i18n.s('competitions:end_competition')}
          onPress={() => stores.services.competitions.ui.onEndCompetition(competition.id)}
        />
      </Footer>
    );
  },
);

const styles = StyleSheet.create({
  footer: { gap: scale(8) },
});
