import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { RowGroup, SwitchRow } from '~/components/forms';
import { Card, Colors, LinkButton, scale, Text } from '~/components/ui';
import stores from '~/stores';
import { type Competition, CompetitionDrawFormat } from '~/stores/competitions';
import type { MatchesPaneProps } from '../panes';
import { PaneScroll } from '../PaneScroll';
import { PointValues } from '../PointValues';
import { FormatCard } from './FormatCard';
import { FormatOptions } from './FormatOptions';

function resetMatches({ id }: Competition): void {
  const { app, competitions } = stores.services;
  app.ui.confirm({
    title: i18n.s('matches:reset_matches_alert'),
    yes: i18n.s('matches:reset'),
    no: i18n.s('common:cancel'),
    async onConfirm() {
      const { isSuccess } = await competitions.match.resetCompetitionMatches(id);
      if (isSuccess) app.ui.indicate(i18n.s('matches:matches_reset'));
    },
  });
}

/** How the competition is played. Organisers also reveal the draw, change the format and reset the matches here. */
export const CompetitionMatchesPaneFormat = observer(({ competition, ...refresh }: MatchesPaneProps) => {
  const { id, isUserAdmin, rules } = competition;
  return (
    <PaneScroll hasCards {...refresh}>
      {isUserAdmin && competition.isBeforeStart && (
        <RowGroup>
          <SwitchRow
            title={i18n.s('CompetitionMatchesPane:reveal_draw_to_participants')}
            value={competition.revealDraw}
            onChange={(value) => stores.services.competitions.match.updateCompetitionRevealDraw(id, value)}
          />
        </RowGroup>
      )}
      <FormatCard competition={competition} />
      <FormatOptions competition={competition} />
      {competition.drawFormatData.value !== CompetitionDrawFormat.Elimination && (
        <PointValues competition={competition} />
      )}
      {rules ? (
        <Card style={styles.rules}>
          <Text type="body" color={Colors.DARKGRAY}>
            {rules}
          </Text>
        </Card>
      ) : null}
      {isUserAdmin && !competition.isOver && (
        <LinkButton
          label={i18n.s('matches:reset_matches')}
          color={Colors.RED}
          style={styles.reset}
          onPress={() => resetMatches(competition)}
        />
      )}
    </PaneScroll>
  );
});

const styles = StyleSheet.create({
  rules: { padding: scale(14) },
  reset: { alignSelf: 'center' },
});
