import { CompetitionStatus, CompetitionTeamMemberStatus as Status, CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { useAsyncAction } from '~/components/forms';
import { Button, Colors, scale, StatusPill } from '~/components/ui';
import type { CompetitionTeam, CompetitionTeamMember } from '~/stores/competitions';
import { TeamCardFrame } from '../cards/TeamCardFrame';
import { facesOf, openTeamDetail, vacancyOf } from '../teamRoster';
import { mayAcceptTeam } from '../../detail/joining';
import type { ParticipantsModel } from '../ParticipantsModel';

interface Props {
  model: ParticipantsModel;
  team: CompetitionTeam;
  /** The user's invitation or request. */
  member: CompetitionTeamMember;
}

/** A team that has invited the user, or that the user has asked to join. */
export const TeamOfferCard = observer(({ model, team, member }: Props) => {
  const { actions, competition } = model;
  const [accept, decline] = [useAsyncAction(), useAsyncAction()];
  const vacancy = vacancyOf(competition, team);
  const noteKey = vacancy?.isShort
    ? 'CompetitionDetailParticipantsComponent:need_more'
    : 'CompetitionDetailParticipantsComponent:open_more';
  const isInvitation = member.status === Status.Invited;
  const hasButtons =
    competition.status !== CompetitionStatus.Cancelled &&
    (isInvitation || competition.status !== CompetitionStatus.Started);
  const answer = (status: Status) => model.run(member.id, () => actions.updateMember(member, { status }));
  return (
    <TeamCardFrame
      team={team}
      faces={facesOf(competition, team, 3)}
      isHideRoster={competition.isHideRoster}
      note={vacancy && i18n.s(noteKey, { num: vacancy.num })}
      pills={
        team.status === CompetitionTeamStatus.Forfeit && (
          <StatusPill label={i18n.s('CompetitionTeamDetailOverlay:forfeited')} color={Colors.RED} />
        )
      }
      onPress={() => openTeamDetail(competition.id, team.id)}
      style={styles.card}
    >
      {hasButtons && (
        <View style={styles.buttons}>
          {isInvitation ? (
            <>
              {mayAcceptTeam(competition, competition.states.app.now, team) && (
                <Button
                  size="xs"
                  type="blue-stroke"
                  label={i18n.s('CompetitionDetailParticipantsComponent:join')}
                  {...accept.button(() => answer(Status.Approved))}
                />
              )}
              <Button
                size="xs"
                type="pale-red-bg"
                label={i18n.s('common:decline')}
                {...decline.button(() => answer(Status.Declined))}
              />
            </>
          ) : (
            <Button
              size="xs"
              type="red-stroke"
              label={i18n.s('MeetDetailOverlay:cancel_request')}
              isBusy={model.isBusy(member.id)}
              onPress={() => model.run(member.id, () => actions.deleteMember(member))}
            />
          )}
        </View>
      )}
    </TeamCardFrame>
  );
});

const styles = StyleSheet.create({
  card: { marginHorizontal: scale(12), marginVertical: scale(5) },
  buttons: { maxWidth: scale(96), gap: scale(8) },
});
