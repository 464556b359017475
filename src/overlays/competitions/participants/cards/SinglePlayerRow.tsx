import { CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Card, Colors, scale, StatusPill, Text, Touchable } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import {
  hasPlayerOutsideLimits,
  participantLevel,
  participantName,
  profileOpener,
} from '../participantDetails';
import type { ParticipantsModel } from '../ParticipantsModel';
import { PaidPill } from './PaidPill';
import { ParticipantPortrait } from './ParticipantPortrait';

interface Props {
  model: ParticipantsModel;
  team: CompetitionTeam;
  /** A control at the row's end. */
  children?: ReactNode;
}

const PICTURE = 48;

/** A confirmed or pending team of one, shown as its player. Without a member it looks like a reserved spot. */
export const SinglePlayerRow = observer(({ model: { competition, sheets }, team, children }: Props) => {
  const member = competition.getTeamMembers(team.id)[0];
  const participant = member?.participant;
  const isPending = team.status === CompetitionTeamStatus.Pending;
  const isIneligible = participant?.isEligible === false;
  const showsTags = isPending || competition.isUserAdmin || competition.userTeam === team;
  const level = isPending && participant && participantLevel(competition, participant);
  const onPress =
    participant &&
    (competition.isUserAdmin ? () => sheets.onOpenMemberRolesModal(member) : profileOpener(participant));
  return (
    <Card testID="player-row" style={styles.card}>
      <Touchable onPress={onPress} style={styles.main}>
        {participant ? (
          <ParticipantPortrait participant={participant} size={PICTURE} isIneligible={isIneligible} />
        ) : (
          <PlayerAvatar size={PICTURE} disabled />
        )}
        <View style={styles.words}>
          <Text type="item" numberOfLines={2}>
            {participant
              ? participantName(participant)
              : team.name || i18n.s('MeetDetailParticipantsComponent:reserved')}
          </Text>
          {level && <Text type="note">{level}</Text>}
          <View style={styles.tags}>
            {team.status === CompetitionTeamStatus.Forfeit && (
              <StatusPill label={i18n.s('CompetitionTeamDetailOverlay:forfeited')} color={Colors.RED} />
            )}
            {hasPlayerOutsideLimits(competition, team) && (
              <StatusPill
                label={i18n.s('CompetitionDetailParticipantsComponent:outside_limits')}
                color={Colors.RED}
              />
            )}
            {showsTags && <PaidPill mark={team.isPaid} />}
            {showsTags && isIneligible && (
              <StatusPill label={i18n.s('common:ineligible')} color={Colors.RED} />
            )}
          </View>
        </View>
      </Touchable>
      {children && <View style={styles.control}>{children}</View>}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(14), padding: scale(10) },
  words: { flex: 1, gap: scale(2) },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(4) },
  control: { paddingRight: scale(12) },
});
