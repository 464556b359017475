/*
 * Builds the details tab of a match from rows for the start, the place, the notes and the
 * referees, below the DUPR status and the availability question. The rows read the competition and
 * match from their props and keep no state. What a user can change depends on being an admin and
 * on how far the competition has come; the changes themselves are handed to the schedule helpers,
 * the manage overlay or the note overlay.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Fact } from '~/components/details/Fact';
import { showLocationMenu } from '~/components/details/PlaceFact';
import { DUPRMatchStatus } from '~/components/matches/DUPRMatchStatus';
import { Colors, IconButton, LinkButton, scale, Text, Touchable } from '~/components/ui';
import type { MatchProps } from '../../matches/card/sides';
import { courtWord } from '../../lifecycle/courts';
import { isOpenOrStarted } from '../../matches/panes';
import { CompetitionMatchAvailabilityCheck } from '../availability/CompetitionMatchAvailabilityCheck';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { post, showManageMatch } from '../links';
import { askToClearStart, pickStart, startText } from '../schedule';
import { Referees } from './Referees';

/** When and where the match is played, and who referees it. */
export const CompetitionMatchDetailsDetails = observer((props: MatchViewProps) => (
  <View>
    <DUPRMatchStatus
      match={props.match}
      timezone={props.competition.community?.timezone}
      style={styles.dupr}
    />
    <CompetitionMatchAvailabilityCheck {...props} />
    <View style={styles.rows}>
      <ScheduleInfoRow {...props} />
      <MatchLocationRow {...props} />
      <MatchNotesRow {...props} />
      <Referees {...props} />
    </View>
  </View>
));

const ScheduleInfoRow = observer((props: MatchProps) => {
  const { competition, match } = props;
  // Scheduling is tied to isOpenOrStarted, whereas the court and notes rows only require that the
  // competition is not over.
  const canSchedule = competition.isUserAdmin && isOpenOrStarted(competition);
  const start = startText(props);
  // With a start, the button clears it and a tap on the row picks another. Without one, the row
  // itself is not pressable and the link picks the first start. Users who may not schedule get
  // neither.
  const action = start ? (
    <IconButton
      icon="ico-remove"
      size={18}
      color={Colors.RED}
      label={i18n.s('matches:clear_schedule')}
      onPress={() => askToClearStart(props)}
      style={styles.clear}
    />
  ) : (
    <LinkButton label={i18n.s('CompetitionMatchesPane:schedule')} onPress={() => pickStart(props)} />
  );
  return (
    <Fact
      icon="ico-calendar"
      text={start ?? i18n.s('CompetitionMatchesPane:tbd')}
      onPress={start && canSchedule ? () => pickStart(props) : undefined}
      action={canSchedule && !match.isRemoved && action}
    />
  );
});

const MatchLocationRow = observer((props: MatchProps) => {
  const { competition, match } = props;
  const { location, theme } = competition;
  const canChange = competition.isUserAdmin && !competition.isOver;
  // Compares with null because 0 is a valid index: it selects the first label. An index beyond the
  // labels gives undefined and is shown as if no court were assigned.
  const court = match.sublocationIdx === null ? undefined : theme.sublocationLabels[match.sublocationIdx];
  // With a label "Court 2", an admin reads the name, a dot and the word for change, while a player
  // sees just "Court 2". Without a court, an admin is offered to assign one and a player gets no
  // line at all. The address alone decides whether the place can be tapped.
  return (
    <View>
      <Fact
        icon="ico-map-pin"
        text={location?.name || i18n.s('CompetitionMatchesPane:tbd')}
        note={location?.address}
        onPress={location?.address ? () => showLocationMenu(location) : undefined}
      />
      {!match.isRemoved && (canChange || court) ? (
        <Touchable
          onPress={canChange ? () => showManageMatch(props, 'court') : undefined}
          style={styles.court}
        >
          <Text type="note" size={13} weight={600}>
            {court}
            {court && canChange ? ' • ' : null}
            {canChange && (
              <Text size={13} weight={700} color={Colors.BLUE}>
                {court
                  ? i18n.s('common:change').toLowerCase()
                  : i18n.s('matches:assign_court', { court: courtWord(competition).toLowerCase() })}
              </Text>
            )}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
});

const MatchNotesRow = observer(({ competition, match }: MatchProps) => {
  // Without notes the row is there only for an admin who can add some. Once the competition is
  // over, existing notes stay readable but lose their edit link.
  const canEdit = competition.isUserAdmin && !competition.isOver;
  if (!match.notes && !canEdit) return null;
  return (
    <Fact
      icon="ico-pen"
      text={i18n.s('common:notes')}
      note={match.notes}
      action={
        canEdit && (
          <LinkButton
            label={i18n.s(match.notes ? 'common:edit' : 'common:add')}
            onPress={() => post(`/overlays/upsert-note/match/${match.id}`, { competitionId: competition.id })}
          />
        )
      }
    />
  );
});

const styles = StyleSheet.create({
  dupr: {
    paddingHorizontal: scale(16),
    paddingVertical: scale(10),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  rows: { paddingTop: scale(4) },
  clear: { marginRight: scale(-10) },
  court: { alignSelf: 'flex-start', marginTop: scale(-8), marginLeft: scale(66), paddingBottom: scale(6) },
});
