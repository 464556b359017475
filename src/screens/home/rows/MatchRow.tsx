import { CompetitionMatchParticipantStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { LeftColumn, type LeftColumnProps } from '~/components/meets/LeftColumn';
import { ScheduleRow } from '~/components/meets/ScheduleRow';
import { StandingLine } from '~/components/meets/StandingLine';
import { Button, Text } from '~/components/ui';
import stores from '~/stores';
import type { CompetitionMatch } from '~/stores/competitions';
import { isAnswerWanted, matchStanding } from './standings';

/** A match of the user's team, or one that the user referees. */
export const MatchRow = observer((column: LeftColumnProps) => {
  const { match } = column;
  if (!match) return null;
  const { competitionId, id, name, reference: competition, team1, team2 } = match;
  const open = () =>
    void stores.services.navigation.post(`/overlays/matches/competition-match-detail/${competitionId}/${id}`);
  return (
    <ScheduleRow
      time={<LeftColumn {...column} />}
      club={competition?.referenceGroup}
      sportId={competition?.sportId}
      title={name || [team1?.name, team2?.name].filter(Boolean).join(' x ')}
      onPress={open}
      actions={isAnswerWanted(match) && <Availability match={match} />}
    >
      <StandingLine standing={matchStanding(match)}>
        <Text type="note" weight={600} numberOfLines={1} style={styles.shrinks}>
          {competition?.name}
        </Text>
      </StandingLine>
    </ScheduleRow>
  );
});

/** The captain plans with these answers. They go away with the first one, and come back if it got lost. */
function Availability({ match }: { match: CompetitionMatch }) {
  const { Available, Maybe, Unavailable } = CompetitionMatchParticipantStatus;
  const answer = (status: CompetitionMatchParticipantStatus) => () => {
    const { userParticipant: own } = match;
    void stores.services.competitions.match.participant.onUpsertCompetitionMatchParticipant(
      match.competitionId!,
      match.id,
      own?.id,
      {
        competitionParticipantId: match.competition?.userParticipant?.id,
        status,
        isReferee: own?.isReferee ?? false,
      },
    );
  };
  return (
    <View style={styles.answers}>
      <Button size="xs" label={i18n.s('common:going')} style={styles.answer} onPress={answer(Available)} />
      <Button
        size="xs"
        type="red-stroke"
        label={i18n.s('common:cant_go')}
        style={styles.answer}
        onPress={answer(Unavailable)}
      />
      <Button
        size="xs"
        label={i18n.s('common:maybe.short')}
        style={[styles.answer, styles.quiet]}
        textStyle={styles.quietWords}
        onPress={answer(Maybe)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  shrinks: { flexShrink: 1 },
  answers: { flexDirection: 'row', gap: scale(7), marginTop: verticalScale(8) },
  answer: { flex: 1, minHeight: scale(36), paddingHorizontal: scale(4) },
  quiet: { backgroundColor: Colors.WHITEGRAY, borderColor: Colors.WHITEGRAY },
  quietWords: { color: Colors.DARKGRAY },
});
