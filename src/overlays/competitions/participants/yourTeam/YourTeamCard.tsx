import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamPicture } from '~/components/competitions/TeamPicture';
import { Card, Colors, IconButton, scale, StatusPill, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { CompetitionTeam } from '~/stores/competitions';
import { TEAM_STATUS_LOOKS } from '../../team/CompetitionTeamStatusComponent';
import { PaidPill } from '../cards/PaidPill';
import { poolTitle } from '../../matches/titles';
import { canOnTeam, yourTeamActions } from '../../participantSheets';
import type { ParticipantsModel } from '../ParticipantsModel';
import { showsPools } from '../people';

interface Props {
  model: ParticipantsModel;
  team: CompetitionTeam;
}

/** The user's own team, above its members. */
export const YourTeamCard = observer(({ model: { competition, sheets }, team }: Props) => {
  const status = TEAM_STATUS_LOOKS[team.status];
  return (
    <View style={styles.box}>
      <Card style={styles.card}>
        {canOnTeam(competition, team, 'picture') ? (
          <Touchable
            aria-label={i18n.s('CompetitionTeamDetailOverlay:select_team_image')}
            onPress={() =>
              stores.services.competitions.team.selectCompetitionTeamAvatar(team.id, competition.id)
            }
          >
            <TeamPicture team={team} />
            <View style={styles.camera}>
              <SvgIcon name="ico-camera" size={12} color={Colors.WHITE} />
            </View>
          </Touchable>
        ) : (
          <TeamPicture team={team} />
        )}
        <View style={styles.words}>
          <Text type="section" role="heading" numberOfLines={2}>
            {team.name || i18n.s('common:unknown')}
          </Text>
          {team.group && team.isInDraw && showsPools(competition) && (
            <Text type="note">{poolTitle(team.group)}</Text>
          )}
          <View style={styles.pills}>
            <StatusPill label={i18n.s(status.text)} color={status.color} />
            {competition.isUserAdmin && <PaidPill mark={team.isPaid} />}
          </View>
        </View>
        {yourTeamActions(competition, team).length > 0 && (
          <IconButton
            icon="ico-more"
            label={i18n.s('CompetitionDetailParticipantsComponent:team_options')}
            isBusy={sheets.isBusy}
            onPress={() => sheets.onOpenYourTeamModal(team)}
          />
        )}
      </Card>
      {!!team.description && (
        <Text type="body" style={styles.description}>
          {team.description}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { gap: scale(14), paddingHorizontal: scale(12), paddingTop: scale(12) },
  card: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(8) },
  camera: {
    position: 'absolute',
    right: scale(-4),
    bottom: scale(-4),
    width: scale(22),
    height: scale(22),
    borderRadius: scale(11),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLUE,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
  words: { flex: 1 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(4), marginTop: scale(4) },
  description: { paddingHorizontal: scale(4) },
});
