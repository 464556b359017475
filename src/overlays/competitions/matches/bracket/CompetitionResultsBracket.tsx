import { CompetitionResultType, CompetitionStage } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, Images, LinkButton, scale, SideScroll } from '~/components/ui';
import { CompetitionDrawFormat } from '~/stores/competitions';
import { EmptyNote } from '../EmptyNote';
import { addMatch, showConfirmedTeams } from '../links';
import { isOpenOrStarted, type MatchesPaneProps } from '../panes';
import { PaneScroll } from '../PaneScroll';
import { ResultAge } from '../ResultAge';
import { VirtualRows } from '../VirtualRows';
import { BracketCell, CELL_WIDTH, cellHeight } from './BracketCell';
import { BracketHeader } from './BracketHeader';
import { bracketLayout } from './bracketLayout';

/** One knockout tree: an elimination draw, the playoffs or the consolation bracket. */
export const CompetitionResultsBracket = observer((props: MatchesPaneProps & { isConsolation: boolean }) => {
  const { competition, isConsolation, ...refresh } = props;
  const stage = isConsolation ? CompetitionStage.Consolation : CompetitionStage.Playoff;
  const isPoolPlay = competition.drawFormatData.value === CompetitionDrawFormat.PoolPlay;
  const disabled = competition.hasUnfinishedPoolMatches;
  const { columns, extras } = bracketLayout(competition, stage);
  const review = {
    label: i18n.s('competitions:review_teams'),
    onPress: () => showConfirmedTeams(competition),
  };
  return (
    <>
      {isPoolPlay && <BracketHeader competition={competition} stage={stage} />}
      {columns.length ? (
        <PaneScroll {...refresh}>
          <SideScroll tabIndex={0} testID="bracket" style={styles.scroller}>
            <View>
              <View style={[styles.columns, { width: columns.length * CELL_WIDTH }]}>
                {columns.map((slots, index) => (
                  <VirtualRows
                    key={index}
                    items={slots}
                    rowHeight={cellHeight(slots[0]?.round)}
                    renderItem={(slot) => (
                      <BracketCell
                        key={slot.match.id}
                        competition={competition}
                        disabled={disabled}
                        {...slot}
                      />
                    )}
                  />
                ))}
              </View>
              {extras.length > 0 && (
                <View style={styles.extras}>
                  <View style={styles.grid}>
                    {extras.map((slot) => (
                      <BracketCell key={slot.match.id} competition={competition} {...slot} />
                    ))}
                  </View>
                </View>
              )}
              {competition.isUserAdmin && isOpenOrStarted(competition) && (
                <LinkButton
                  label={i18n.s('matches:add_match')}
                  style={styles.add}
                  onPress={() => addMatch(competition, stage)}
                />
              )}
            </View>
          </SideScroll>
          <ResultAge
            result={competition.results.find(({ type }) => type === CompetitionResultType.Bracket)}
          />
        </PaneScroll>
      ) : (
        <EmptyNote
          picture={Images.poolPlayColored()}
          text={i18n.s('competitions:empty_bracket')}
          action={competition.isUserAdmin ? review : undefined}
        />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 0 },
  columns: { flexDirection: 'row', paddingTop: scale(12) },
  extras: { paddingTop: scale(12), borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
  grid: { flexDirection: 'row', flexWrap: 'wrap', maxWidth: 3 * CELL_WIDTH },
  add: { alignSelf: 'flex-start', marginLeft: scale(30) },
});
