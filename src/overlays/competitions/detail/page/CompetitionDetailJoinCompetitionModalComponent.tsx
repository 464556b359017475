import { type CompetitionEntryRefusal, CompetitionParticipantRole } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { BaseComponent } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { Button, Colors, Image, Images, scale, Text, Touchable, TransitionTypes } from '~/components/ui';
import { CloseAbove } from '~/components/ui/dialogs/CloseAbove';
import { Layer } from '~/components/ui/dialogs/Layer';
import type { Competition } from '~/stores/competitions';
import type { CompetitionPaneProps } from '../CompetitionPage';
import { joinAsSinglePlayer, joinAsSpectator, entryRefusal } from '../joining';

const REFUSALS: Record<CompetitionEntryRefusal, string> = {
  not_eligible: 'CompetitionDetailParticipantsComponent:ineligible_user_note_before',
  registration_closed: 'competitions:errors.registration_closed',
};

/** How to join a single-player competition: as a player or as a spectator. */
export class CompetitionDetailJoinCompetitionModalComponent extends BaseComponent<CompetitionPaneProps> {
  private readonly join = new AsyncAction(async (joinAs: (competition: Competition) => Promise<boolean>) => {
    if (await joinAs(this.props.competition)) this.props.page.closePopup();
  });

  override template({ page }: CompetitionPaneProps) {
    return (
      <Layer
        visible={page.popup === 'join'}
        label={i18n.s('competitions:join_competition')}
        enter={TransitionTypes.SLIDE_IN_UP}
        onTintPress={page.closePopup}
      >
        <View style={styles.place}>
          <CloseAbove color={Colors.DARKGRAY} onPress={page.closePopup} />
          <View style={styles.card}>
            {this.join.isBusy ? (
              <Image
                source={Images.loaderBlue()}
                alt={i18n.s('kit:loading')}
                loadingDisabled
                style={styles.loader}
              />
            ) : (
              this.renderChoices()
            )}
          </View>
        </View>
      </Layer>
    );
  }

  private renderChoices() {
    const { competition } = this.props;
    const now = getCurrentTimestamp();
    const refusal = entryRefusal(competition, now);
    const mayWatch = !entryRefusal(competition, now, { role: CompetitionParticipantRole.Spectator });
    return (
      <>
        {!refusal ? (
          <Touchable onPress={() => this.join.run(joinAsSinglePlayer)} style={styles.player}>
            <Image source={Images.freeAgent()} resizeMode="contain" loadingDisabled style={styles.picture} />
            <Text type="section" align="center">
              {i18n.s('CompetitionDetailOverlay:join_as_player')}
            </Text>
          </Touchable>
        ) : (
          <Text type="section" align="center">
            {i18n.s(REFUSALS[refusal])}
          </Text>
        )}
        {mayWatch && (
          <Button
            type="blue-stroke"
            size="sm"
            label={i18n.s('CompetitionDetailOverlay:join_as_spectator')}
            onPress={() => this.join.run(joinAsSpectator)}
          />
        )}
      </>
    );
  }
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'center', paddingHorizontal: scale(24), pointerEvents: 'box-none' },
  card: {
    minHeight: scale(150),
    justifyContent: 'center',
    gap: scale(16),
    padding: scale(20),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  player: {
    alignItems: 'center',
    gap: scale(8),
    padding: scale(16),
    borderRadius: scale(16),
    borderWidth: scale(2),
    borderColor: Colors.YELLOW,
    backgroundColor: Colors.PALEYELLOW,
  },
  picture: { width: scale(90), height: scale(90) },
  loader: { alignSelf: 'center', width: scale(48), height: scale(48) },
});
