import { observer } from 'mobx-react-lite';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Card, Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { type Competition, CompetitionDrawFormat } from '~/stores/competitions';
import { describeCalculation, tiebreakerName } from '../../format/formatTexts';

const Row = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={styles.row}>
    <Text size={13} style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
);

const Check = ({ value }: { value: boolean }) => (
  <SvgIcon
    name={value ? 'ico-checkmark' : 'ico-cancel'}
    size={16}
    color={value ? Colors.MEDIUMGREEN : Colors.GRAY}
    label={i18n.s(value ? 'common:yes' : 'common:no')}
  />
);

/** The optional matches of a format, and how its teams are ranked. */
export const FormatOptions = observer(({ competition }: { competition: Competition }) => {
  const { pointCalculationType, sport, tiebreaker1, tiebreaker2, tiebreaker3, tiebreaker4 } = competition;
  const format = competition.drawFormatData.value;
  const calculation = pointCalculationType ? describeCalculation(pointCalculationType, sport) : undefined;
  const tiebreakers = [tiebreaker1, tiebreaker2, tiebreaker3, tiebreaker4].flatMap((each) => each || []);
  return (
    <Card style={styles.card}>
      {format !== CompetitionDrawFormat.RoundRobin && (
        <Row title={i18n.s('matches:third_place_match')}>
          <Check value={competition.thirdPlaceMatch} />
        </Row>
      )}
      {format === CompetitionDrawFormat.PoolPlay && competition.consolationBracket && (
        <Row title={i18n.s('matches:consolation_bracket')}>
          <Check value />
        </Row>
      )}
      {format !== CompetitionDrawFormat.Elimination && calculation && (
        <Row title={i18n.s('UpsertMatchFormatOverlay:standings_calculation')}>
          <Touchable style={styles.explain} onPress={() => systemAlert(calculation.name, calculation.note)}>
            <Text size={13} weight={700} color={Colors.BLUE}>
              {calculation.name}
            </Text>
            <SvgIcon name="ico-question-mark-circle" size={15} color={Colors.BLUE} />
          </Touchable>
        </Row>
      )}
      {format !== CompetitionDrawFormat.Elimination && tiebreakers.length > 0 && (
        <Row title={i18n.s('matches:tiebreaker_priority')}>
          <View style={styles.tiebreakers}>
            {tiebreakers.map((tiebreaker, index) => (
              <Text key={index} size={13} weight={500} align="right">
                <Text size={13} weight={800} color={Colors.BLUE}>{`${index + 1}. `}</Text>
                {tiebreakerName(tiebreaker, sport)}
              </Text>
            ))}
          </View>
        </Row>
      )}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { overflow: 'hidden', paddingHorizontal: scale(14) },
  // The overlap hides the first row's line under the card's edge.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: scale(44),
    marginTop: -1,
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  title: { flex: 1 },
  explain: { flexDirection: 'row', alignItems: 'center', gap: scale(5), minHeight: 44 },
  tiebreakers: { gap: scale(4), paddingVertical: scale(12) },
});
