import { CompetitionTeamIsPaid, CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, StatusPill } from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { hasPlayerOutsideLimits } from '../participantDetails';
import { openTeamDetail, teamCardRoster, type Vacancy } from '../teamRoster';
import { PaidPill } from './PaidPill';
import { TeamCardFrame } from './TeamCardFrame';

interface Props {
  competition: Competition;
  team: CompetitionTeam;
  /** Where a player's tap on their own team leads, in place of the team's page. */
  onShowYourTeamTab?: () => void;
  style?: StyleProp<ViewStyle>;
  /** Controls at the card's end. */
  children?: ReactNode;
}

const STATUS_PILLS: Partial<Record<CompetitionTeamStatus, { text: string; color: string }>> = {
  [CompetitionTeamStatus.Forfeit]: { text: 'CompetitionTeamDetailOverlay:forfeited', color: Colors.RED },
  [CompetitionTeamStatus.Pending]: { text: 'meets:pending', color: Colors.YELLOW },
};

const vacancyText = ({ isShort, num }: Vacancy) =>
  i18n.s(isShort ? 'CompetitionTeamCardComponent:need_more_players' : 'MeetCard:txt_spot_left', { num });

/** A team with its members' faces. A tap opens the team. */
export const CompetitionTeamCardComponent = observer((props: Props) => {
  const { competition, team, onShowYourTeamTab, style, children } = props;
  const { isUserAdmin } = competition;
  const isOwn = competition.userTeam === team;
  const { faces, vacancy } = teamCardRoster(competition, team);
  const status = STATUS_PILLS[team.status];
  const showsPaid = (isUserAdmin || isOwn) && team.isPaid !== CompetitionTeamIsPaid.NA;
  const isOutside = hasPlayerOutsideLimits(competition, team);
  const open = () => openTeamDetail(competition.id, team.id);
  return (
    <TeamCardFrame
      team={team}
      faces={faces}
      openPlaces={vacancy?.num}
      note={vacancy && vacancyText(vacancy)}
      isHideRoster={competition.isHideRoster && !isOwn}
      pills={
        (showsPaid || status || isOutside) && (
          <>
            {showsPaid && (
              <View>
                <PaidPill mark={team.isPaid} />
              </View>
            )}
            {status && (
              <View>
                <StatusPill label={i18n.s(status.text)} color={status.color} />
              </View>
            )}
            {isOutside && (
              <View>
                <StatusPill
                  label={i18n.s('CompetitionDetailParticipantsComponent:outside_limits')}
                  color={Colors.RED}
                />
              </View>
            )}
          </>
        )
      }
      onPress={isOwn && !isUserAdmin && onShowYourTeamTab ? onShowYourTeamTab : open}
      style={style}
    >
      {children}
    </TeamCardFrame>
  );
});
