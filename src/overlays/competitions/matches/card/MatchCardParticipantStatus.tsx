import { CompetitionMatchParticipantStatus as Status } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { useAvailability } from '~/components/competitions/matchAvailability';
import { matchRoles } from '~/components/competitions/matchRoles';
import { Colors, LinkButton, LoadingMark, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { acceptsAnswers } from '../../match/availability/availability';
import type { MatchProps } from './sides';

const ANSWERS = [
  {
    status: Status.Unavailable,
    text: 'common:cant_go',
    icon: 'ico-cancel',
    color: Colors.RED,
    fill: Colors.LIGHTRED,
  },
  {
    status: Status.Maybe,
    text: 'common:maybe',
    icon: 'ico-question-mark',
    color: Colors.BLACK,
    fill: Colors.LIGHTYELLOW,
  },
  {
    status: Status.Available,
    text: 'matches:can_go',
    icon: 'ico-checkmark',
    color: '#1F8C4B',
    fill: Colors.LIGHTGREEN,
  },
] as const;

/** Under a match of the user's team: their availability, or the three buttons to give it. */
export const MatchCardParticipantStatus = observer(({ competition, match }: MatchProps) => {
  const { sending, answer } = useAvailability(match);
  const teamId = competition.userTeam?.id;
  if (!teamId || (teamId !== match.team1Id && teamId !== match.team2Id)) return null;
  const { navigation } = stores.services;
  const own = match.userParticipant;
  const given = ANSWERS.find(
    ({ status }) => status === matchRoles(competition, match).matchParticipant?.status,
  );
  const isChangeable = acceptsAnswers({ competition, match });

  if (given)
    return (
      <View style={[styles.given, { backgroundColor: given.fill }]}>
        <SvgIcon name={given.icon} size={12} color={given.color} />
        <Text size={12} weight={700} style={styles.grows}>
          {i18n.s(given.text)}
        </Text>
        {isChangeable && own && (
          <LinkButton
            size={12}
            label={i18n.s('common:change')}
            onPress={() =>
              navigation.post(`/overlays/matches/update-availability/${competition.id}/${match.id}/${own.id}`)
            }
          />
        )}
      </View>
    );
  if (!isChangeable) return null;

  return (
    <View style={styles.answers}>
      {ANSWERS.map(({ status, text, icon, color, fill }) => (
        <Touchable
          key={status}
          aria-label={i18n.s(text)}
          aria-busy={sending === status}
          style={[styles.answer, { backgroundColor: fill }]}
          onPress={() => answer(status)}
        >
          {sending === status ? (
            <LoadingMark size={24} isBlue />
          ) : (
            <>
              <SvgIcon name={icon} size={11} color={color} />
              <Text size={11.5} weight={700} align="center" style={styles.shrinks}>
                {i18n.s(text)}
              </Text>
            </>
          )}
        </Touchable>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  given: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: scale(28),
    paddingHorizontal: scale(12),
  },
  grows: { flex: 1 },
  shrinks: { flexShrink: 1 },
  answers: { flexDirection: 'row' },
  answer: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(4),
    minHeight: 44,
    paddingHorizontal: scale(4),
  },
});
