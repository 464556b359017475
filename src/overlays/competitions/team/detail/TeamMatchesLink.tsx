import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { isUpcoming } from '~/components/competitions/matchAvailability';
import { openCompetition } from '~/components/competitions/openCompetition';
import { Fact } from '~/components/details/Fact';
import { Colors, scale, SvgIcon } from '~/components/ui';
import type { TeamProps } from './TeamProps';

/** Leads to the competition's matches, once the team has any. */
export const TeamMatchesLink = observer(({ competition, team }: Omit<TeamProps, 'sheets'>) => {
  const matches = competition.matches.filter(
    ({ isRemoved, team1Id, team2Id }) => !isRemoved && (team1Id === team.id || team2Id === team.id),
  );
  if (!matches.length) return null;
  const starts = matches.filter(isUpcoming).flatMap((match) => match.startDateTime || []);
  const next =
    starts.length > 0 &&
    formatDateFromUnix(
      Math.min(...starts),
      competition.community?.timezone,
      i18n.s('datetime:short_date_time'),
    );
  return (
    <View style={styles.band}>
      <Fact
        icon="ico-scoreboard"
        text={i18n.s('competitions:matches')}
        note={next ? i18n.s('CompetitionTeamDetailOverlay:next_match', { time: next }) : null}
        action={<SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />}
        onPress={() => void openCompetition(competition.id, { tabs: ['matches'] })}
      />
    </View>
  );
});

const styles = StyleSheet.create({ band: { borderTopWidth: scale(6), borderTopColor: Colors.LIGHTBLUE } });
