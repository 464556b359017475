import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Colors, scale, Text } from '~/components/ui';
import type { MatchProps } from './sides';

const MAX_NAMED = 2;

/** The people and teams that referee a match. */
export const MatchCardReferees = observer(({ competition, match }: MatchProps) => {
  const entries = match.participants.filter((entry) => entry.isReferee);
  const referees = [
    ...entries.map((entry) => competition.getParticipant(entry.competitionParticipantId ?? '')),
    ...entries.map((entry) => competition.getTeam(entry.competitionTeamId)),
  ].filter((referee) => referee !== undefined);
  if (!referees.length) return null;
  return (
    <View style={styles.line}>
      <Text type="note" size={11}>
        {i18n.s('CompetitionMatchesPane:referees')}
      </Text>
      {referees.slice(0, MAX_NAMED).map((referee) => (
        <View key={referee.id} style={styles.referee}>
          {referee.context === 'team' ? (
            <TeamAvatar competition={competition} team={referee} size={18} />
          ) : (
            <CompetitionParticipantAvatar participant={referee} size={18} />
          )}
          <Text size={11} color={Colors.DARKGRAY} numberOfLines={1} style={styles.name}>
            {referee.name}
          </Text>
        </View>
      ))}
      {referees.length > MAX_NAMED && (
        <Text type="badge" color={Colors.BLUE} style={styles.others}>
          {`+${referees.length - MAX_NAMED}`}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(6), marginTop: scale(6) },
  referee: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  name: { flexShrink: 1 },
  others: { paddingHorizontal: scale(6), borderRadius: scale(8), backgroundColor: Colors.WHITEGRAY },
});
