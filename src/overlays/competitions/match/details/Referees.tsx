/*
 * Shows who referees a match on its detail page, or an invitation to assign someone when nobody
 * does. `Referees` picks the referee rows out of the match's participants and passes each one,
 * with the page's own props, to a `RefereeCell`. The cell looks up the person or team behind the
 * row and works out what a tap should do for the current user. Assigning itself happens in the
 * manage sheet, opened at its referee section.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Fact } from '~/components/details/Fact';
import { openPlayer } from '~/components/players/openPlayer';
import { Colors, IconButton, LinkButton, scale, Text, Touchable } from '~/components/ui';
import type { CompetitionMatchParticipant } from '~/stores/competitions';
import { acceptsAnswers, canSetAvailability } from '../availability/availability';
import { MatchParticipantStatusBox } from '../availability/MatchParticipantStatusBox';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { post, showCompetition, showManageMatch, teamOpener } from '../links';

const StaffHelp = () => (
  <IconButton
    icon="ico-question-mark-circle"
    size={16}
    color={Colors.DARKGRAY}
    label={i18n.s('matches:about_referees')}
    onPress={() => post('/overlays/help/FAQ', { slug: 'competitions/staff_differences' })}
    style={styles.help}
  />
);

export const Referees = observer((props: MatchViewProps) => {
  const { competition, match } = props;
  const referees = match.participants.filter(({ isReferee }) => isReferee);
  // An ended competition or a removed match still lists its referees, but the assign link goes
  // away, even for an admin.
  const canAssign = competition.isUserAdmin && !competition.isOver && !match.isRemoved;
  const assign = () => showManageMatch(props, 'refs');
  // With no referees, a user who can't assign gets nothing at all, not even the heading.
  if (!referees.length)
    return canAssign ? (
      <Fact
        icon="ico-ref"
        text={i18n.s('matches:assign_ref')}
        textColor={Colors.BLUE}
        onPress={assign}
        action={<StaffHelp />}
      />
    ) : null;
  return (
    <View style={styles.block}>
      <View style={styles.heading}>
        <Text type="groupLabel" role="heading" aria-level={2}>
          {i18n.s('matches:match_ref')}
        </Text>
        <StaffHelp />
        {canAssign && <LinkButton label={i18n.s('common:assign')} onPress={assign} style={styles.assign} />}
      </View>
      <View style={styles.cells}>
        {referees.map((entry) => (
          <RefereeCell key={entry.id} {...props} entry={entry} />
        ))}
      </View>
    </View>
  );
});

const RefereeCell = observer((props: MatchViewProps & { entry: CompetitionMatchParticipant }) => {
  const { model, competition, match, entry } = props;
  // A row can name a person or a team, so both are looked up. A row that leads to neither draws no
  // cell.
  const participant = competition.getParticipant(entry.competitionParticipantId ?? '');
  const team = competition.getTeam(entry.competitionTeamId);
  if (!participant && !team) return null;

  // Returns the handler instead of running it, so undefined leaves the cell without a press
  // action. It is called during render, inside the observer, so the choice follows changes in the
  // observable state that it reads. Without a participant the row stands for a team: the user's
  // own team leads to the participants tab, another one to its team page.
  const opener = () => {
    if (!participant)
      return team === competition.userTeam
        ? () => showCompetition(competition, 'participants')
        : teamOpener(competition, team);
    // This comes before the profile, so an admin gets the availability sheet for as long as
    // availability can be set, and the profile otherwise.
    if (competition.isUserAdmin && acceptsAnswers(props) && canSetAvailability(match))
      return () => model.availability.open(match, participant);
    const { referenceId } = participant;
    return referenceId === null ? undefined : () => openPlayer(referenceId);
  };

  return (
    <Touchable onPress={opener()} style={styles.cell}>
      <View aria-hidden>
        {participant ? (
          <CompetitionParticipantAvatar participant={participant} size={48} />
        ) : (
          <TeamAvatar competition={competition} team={team} size={48} />
        )}
      </View>
      <Text size={12} weight={700} align="center" numberOfLines={2}>
        {(participant ?? team)?.name}
      </Text>
      <MatchParticipantStatusBox status={entry.status} align="center" />
    </Touchable>
  );
});

/**
 * Cells of 25% put four referees in a row, and a fifth wraps to the next.
 */
const styles = StyleSheet.create({
  block: { paddingHorizontal: scale(16) },
  heading: { flexDirection: 'row', alignItems: 'center' },
  help: { marginRight: scale(-10) },
  assign: { marginLeft: 'auto' },
  cells: { flexDirection: 'row', flexWrap: 'wrap', rowGap: scale(12) },
  cell: { width: '25%', alignItems: 'center', gap: scale(3), paddingHorizontal: scale(2) },
});
