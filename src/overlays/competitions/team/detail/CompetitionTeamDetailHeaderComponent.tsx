import { CompetitionTeamIsPaid, CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TEAM_STATUS_LOOKS } from '../CompetitionTeamStatusComponent';
import { useAsyncAction } from '~/components/forms';
import { openCompetition } from '~/components/competitions/openCompetition';
import { poolTitle } from '../../matches/titles';
import { showsPools } from '../../participants/people';
import { TeamPicture } from '~/components/competitions/TeamPicture';
import {
  BackButton,
  Colors,
  IconButton,
  type IconName,
  scale,
  SvgIcon,
  Text,
  TopSpace,
  Touchable,
  verticalScale,
} from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import stores from '~/stores';
import { canOnTeam, teamDetailActions } from '../../participantSheets';
import { showTeamMenu } from './showTeamMenu';
import type { TeamProps } from './TeamProps';

const BACKGROUNDS: Record<CompetitionTeamStatus, string> = {
  [CompetitionTeamStatus.Confirmed]: Colors.GREEN,
  [CompetitionTeamStatus.Pending]: Colors.YELLOW,
  [CompetitionTeamStatus.Forfeit]: Colors.PALERED,
  [CompetitionTeamStatus.Withdrawn]: Colors.LIGHTGRAY,
};

export const CompetitionTeamDetailHeaderComponent = observer(
  ({ competition, team, onBack }: Omit<TeamProps, 'sheets'> & { onBack: () => void }) => {
    const save = useAsyncAction();
    const { isUserAdmin, userTeam } = competition;
    const status = TEAM_STATUS_LOOKS[team.status];
    const showsPaid = (isUserAdmin || userTeam === team) && team.isPaid !== CompetitionTeamIsPaid.NA;
    return (
      <View style={{ backgroundColor: BACKGROUNDS[team.status] }}>
        <PageAnnouncement title={team.name ?? undefined} />
        <TopSpace />
        <View style={styles.bar}>
          <BackButton onPress={onBack} />
          <Touchable
            onPress={() => openCompetition(competition.id, { tabs: ['participants', 'teams_confirmed'] })}
            style={styles.competition}
          >
            <Text size={12} weight={700} align="center" numberOfLines={2}>
              {competition.name}
            </Text>
          </Touchable>
          <View style={styles.end}>
            {teamDetailActions(competition, team).length > 0 && (
              <IconButton
                icon="ico-more"
                size={20}
                label={i18n.s('kit:options')}
                isBusy={save.isBusy}
                onPress={() => showTeamMenu(competition, team, save, onBack)}
              />
            )}
          </View>
        </View>
        <View style={styles.team}>
          <Picture competition={competition} team={team} />
          <View style={styles.words}>
            <Text size={24} weight={800} numberOfLines={2} role="heading">
              {team.name}
            </Text>
            <View style={styles.pills}>
              {team.group && showsPools(competition) ? <Pill label={poolTitle(team.group)} /> : null}
              <Pill icon={status.icon} label={i18n.s(status.text)} />
              {showsPaid && (
                <Pill
                  label={i18n.s(team.isPaid === CompetitionTeamIsPaid.Paid ? 'common:paid' : 'common:unpaid')}
                />
              )}
            </View>
          </View>
        </View>
      </View>
    );
  },
);

const Picture = observer(({ competition, team }: Omit<TeamProps, 'sheets'>) => {
  const picture = (
    <View style={styles.frame}>
      <TeamPicture team={team} size={78} />
    </View>
  );
  if (!canOnTeam(competition, team, 'picture')) return picture;
  return (
    <Touchable
      aria-label={i18n.s('CompetitionTeamDetailOverlay:select_team_image')}
      onPress={() => stores.services.competitions.team.selectCompetitionTeamAvatar(team.id, competition.id)}
    >
      {picture}
      <View style={styles.camera}>
        <SvgIcon name="ico-camera" size={12} color={Colors.WHITE} />
      </View>
    </Touchable>
  );
});

const Pill = ({ icon, label }: { icon?: IconName; label: string }) => (
  <View style={styles.pill}>
    <SvgIcon name={icon} size={10} />
    <Text type="badge">{label}</Text>
  </View>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(6) },
  competition: { flex: 1, minHeight: 44, justifyContent: 'center' },
  end: { minWidth: 44 },
  team: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(14),
    paddingHorizontal: scale(16),
    paddingTop: verticalScale(6),
    paddingBottom: verticalScale(18),
  },
  frame: { padding: scale(3), borderRadius: scale(15), backgroundColor: Colors.WHITE },
  camera: {
    position: 'absolute',
    right: scale(-7),
    bottom: scale(-7),
    width: scale(27),
    height: scale(27),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(14),
    borderWidth: scale(2),
    borderColor: Colors.WHITE,
    backgroundColor: Colors.BLUE,
  },
  words: { flex: 1, gap: verticalScale(6) },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(6) },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(4),
    paddingHorizontal: scale(8),
    paddingVertical: scale(2.5),
    borderRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
});
