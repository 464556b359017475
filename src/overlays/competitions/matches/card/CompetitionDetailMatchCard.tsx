import { CompetitionMatchStatus, DUPRIntegrationStatus, MatchIntegrationType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment, isToday } from '~/common/time';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { CompetitionMatch } from '~/stores/competitions';
import { isUserMade } from '../extraMatches';
import { openMatch } from '../links';
import { MatchCardCta } from './MatchCardCta';
import { MatchCardParticipantStatus } from './MatchCardParticipantStatus';
import { MatchCardReferees } from './MatchCardReferees';
import { MatchCardTeam } from './MatchCardTeam';
import { listColumns, type MatchProps, sideOf, SIDES } from './sides';

const FRAMES = { completed: Colors.BLUE, forfeited: Colors.GRAY, playing: Colors.YELLOW };

function stateOf(match: CompetitionMatch): keyof typeof FRAMES | undefined {
  if (match.isRemoved) return undefined;
  if (match.status === CompetitionMatchStatus.Completed) return 'completed';
  if (match.isCompleted) return 'forfeited';
  return match.isInProgress ? 'playing' : undefined;
}

function isPlayedToday({ competition, match: { startDateTime } }: MatchProps): boolean {
  return Boolean(startDateTime) && isToday(getMoment(startDateTime! * 1000, competition.community?.timezone));
}

/** One row of the match list. */
export const CompetitionDetailMatchCard = observer(
  ({ disabled, ...props }: MatchProps & { disabled: boolean }) => {
    const { competition, match } = props;
    const state = stateOf(match);
    const scores = listColumns(match);
    const isOpenable = !disabled && (isUserMade(match) || Boolean(match.team1Id && match.team2Id));
    const isSentToDupr = match.integrations.some(
      ({ type, status }) => type === MatchIntegrationType.DUPR && status === DUPRIntegrationStatus.Submitted,
    );
    return (
      <View testID="match-card" style={[styles.row, isPlayedToday(props) && styles.today]}>
        <MatchCardCta {...props} />
        <View style={styles.main}>
          <View
            style={[
              styles.card,
              !isOpenable && styles.locked,
              match.isRemoved && styles.removed,
              state && { borderWidth: 2, borderColor: FRAMES[state] },
            ]}
          >
            <Touchable
              disabled={!isOpenable}
              onPress={() => openMatch(competition, match.id)}
              style={styles.sides}
            >
              {SIDES.map((side) => (
                <MatchCardTeam
                  key={side}
                  {...props}
                  side={side}
                  scores={scores}
                  isAhead={match.outcome.winner === side}
                  hasForfeited={
                    match.status !== CompetitionMatchStatus.Completed && sideOf(match, side).hasForfeited
                  }
                />
              ))}
            </Touchable>
            <MatchCardParticipantStatus key={props.match.id} {...props} />
          </View>
          <MatchCardReferees {...props} />
          <View style={styles.badges}>
            {isSentToDupr && (
              <View style={[styles.badge, styles.dupr]}>
                <SvgIcon name="ico-dupr" size={28} height={12} color={Colors.DUPRBLUE} label="DUPR" />
              </View>
            )}
            {state && (
              <View style={[styles.badge, { backgroundColor: FRAMES[state] }]}>
                {state === 'playing' ? (
                  <Text type="badge">{i18n.s('CompetitionMatchesPane:in_progress')}</Text>
                ) : (
                  <SvgIcon
                    name={state === 'completed' ? 'ico-checkmark' : 'ico-cancelled'}
                    size={10}
                    color={Colors.WHITE}
                    label={state === 'completed' ? i18n.s('CompetitionMatchesPane:completed') : undefined}
                  />
                )}
              </View>
            )}
          </View>
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: scale(4),
    paddingLeft: scale(16),
    paddingRight: scale(12),
    paddingVertical: scale(7),
  },
  today: { backgroundColor: Colors.LIGHTGREEN },
  main: { flex: 1 },
  card: {
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  locked: { borderStyle: 'dashed', backgroundColor: Colors.LIGHTBLUE },
  removed: { borderWidth: 2, backgroundColor: Colors.WHITEGRAY },
  sides: { paddingVertical: scale(6) },
  badges: {
    position: 'absolute',
    top: scale(-6),
    right: 0,
    flexDirection: 'row',
    gap: scale(4),
    pointerEvents: 'none',
  },
  badge: { height: scale(16), justifyContent: 'center', paddingHorizontal: scale(7), borderRadius: scale(8) },
  dupr: { backgroundColor: Colors.PALEBLUE },
});
