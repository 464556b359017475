import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { AsyncAction } from '~/components/forms';
import {
  Button,
  Colors,
  FlashList,
  Footer,
  Images,
  OverlayHeader,
  scale,
  Text,
  Touchable,
} from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { CompetitionTeamCardComponent } from '../participants/cards/CompetitionTeamCardComponent';
import { PaidPill } from '../participants/cards/PaidPill';
import { profileOpener } from '../participants/participantDetails';
import { CompetitionOverlay } from './CompetitionOverlay';
import { StepNote } from './parts';

export default class ConfirmLockRegistrationCompetitionOverlay extends CompetitionOverlay {
  private readonly lock = new AsyncAction(async () => {
    const { app, competitions } = this.stores.services;
    // Never a toggle: another organiser may have locked it in the meantime.
    const { isSuccess } = await competitions.competition.onSwitchCompetitionLockRegistration(
      this.competitionId,
      true,
    );
    if (!isSuccess) return;
    app.ui.indicate(i18n.s('ConfirmLockRegistrationCompetitionOverlay:registration_locked'));
    await this.close();
  });

  protected renderPage(competition: Competition) {
    const teams = competition.teams.filter((team) => team.isInDraw);
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('competitions:lock_registration')}
          showBackButton
          shadow={false}
          onBack={this.close}
        />
        <FlashList
          data={teams}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <EntrantRow competition={competition} team={item} />}
          ListHeaderComponent={
            <>
              <StepNote
                picture={Images.freeAgent()}
                color={Colors.PALEYELLOW}
                text={i18n.s('ConfirmLockRegistrationCompetitionOverlay:registration_closed_note')}
              />
              <Text type="section" role="heading" style={styles.heading}>
                {`${i18n.s('ConfirmLockRegistrationCompetitionOverlay:review_participants')} • ${competition.confirmedTeams.length}`}
              </Text>
            </>
          }
        />
        <Footer>
          <Button
            label={i18n.s('ConfirmLockRegistrationCompetitionOverlay:confirm_lock_registration')}
            {...this.lock.button()}
          />
        </Footer>
      </View>
    );
  }
}

/** A team that opens its page, or a single player who opens their profile. */
const EntrantRow = observer(({ competition, team }: { competition: Competition; team: CompetitionTeam }) => {
  const player = competition.getSinglePlayer(team.id);
  if (!player)
    return <CompetitionTeamCardComponent competition={competition} team={team} style={styles.card} />;
  return (
    <Touchable onPress={profileOpener(player)} style={styles.row}>
      <TeamAvatar competition={competition} team={team} />
      <Text type="item" numberOfLines={2} style={styles.words}>
        {player.name || i18n.s('MeetDetailParticipantsComponent:reserved')}
      </Text>
      <View>
        <PaidPill mark={team.isPaid} />
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  heading: { paddingVertical: scale(12), paddingHorizontal: scale(16), backgroundColor: Colors.PALEYELLOW },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingVertical: scale(8),
    paddingHorizontal: scale(16),
  },
  words: { flex: 1 },
  card: { marginTop: scale(12), marginHorizontal: scale(12) },
});
