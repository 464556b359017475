/*
 * Shows one of two states, depending on whether the club has a connected DUPR integration. With
 * one, the page gives its id and a link to it. Without one, a button asks for an id and sends it
 * to the staff as feedback; nothing here writes the integration itself, so the page stays in the
 * unlinked state after a request.
 */
import { FeedbackCategory, GroupIntegrationStatus, GroupIntegrationType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { openDuprClub } from '~/components/clubs/openDuprClub';
import { Button, Colors, LinkButton, scale, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { SettingsPane } from './SettingsPane';

/**
 * Gives a usable id or null, never an empty text. The first DUPR integration counts only if its
 * status is Connected, and the `||` folds a wrong status, a missing link and an empty `externalId`
 * into the same null.
 */
function linkedDuprId({ integrations }: Group): string | null {
  const link = integrations.find(({ type }) => type === GroupIntegrationType.DUPR);
  return (link?.status === GroupIntegrationStatus.Connected && link.externalId) || null;
}

/** Shows the club's page on DUPR, or asks the staff to link one. */
export default class ClubSettingsDupr extends ClubAdminOverlay {
  /** The id of a request that failed, so that it need not be typed again. */
  private unsentId = '';

  /**
   * The dialog reads `unsentId` as it opens, so the field need not be observable.
   */
  private askForId(club: Group) {
    this.stores.services.app.ui.ask({
      title: i18n.s('GroupSettings:dupr.enter_club_id'),
      value: this.unsentId,
      yes: i18n.s('common:send'),
      // An empty answer sends nothing.
      onAnswer: (id) => id && this.requestLink(club, id),
    });
  }

  /**
   * The staff get the club's name, code and id in the message along with the DUPR id, since the
   * feedback call has no field for them here.
   */
  private async requestLink({ id, name, refCode }: Group, duprId: string) {
    const { app, feedback } = this.stores.services;
    const body = `*SYNC DUPR CLUB*\n\n DUPR Club Id: ${duprId} Club: ${name} (code=${refCode}, id=${id}) `;
    app.ui.toggleLoader(true);
    const { isSuccess } = await feedback.sendUserFeedback(FeedbackCategory.Other, body);
    app.ui.toggleLoader(false);
    // Set after both outcomes: if sending '123' fails, the next dialog opens with '123'; once it
    // succeeds, the next one opens blank.
    this.unsentId = isSuccess ? '' : duprId;
    if (isSuccess) app.ui.indicate(i18n.s('common:zumaro_notified'));
    else app.ui.indicateError();
  }

  protected override renderClub(club: Group) {
    const id = linkedDuprId(club);
    // The default club's page is offered only while no club is linked, and only if the app state
    // holds an id for it.
    const { duprClubId } = this.stores.states.app;
    return (
      <SettingsPane
        title={i18n.s('GroupSettings:panes.dupr')}
        onBack={this.close}
        footer={
          !id && <Button label={i18n.s('GroupSettings:dupr.submit')} onPress={() => this.askForId(club)} />
        }
      >
        <Text type="body" color={Colors.DARKGRAY}>
          {i18n.s('GroupSettings:dupr.instructions')}
        </Text>
        {id && (
          <View style={styles.linked}>
            <Text type="item">{i18n.s('GroupSettings:dupr.your_club_id', { id })}</Text>
            <LinkButton label={i18n.s('dupr:see_dupr_club')} onPress={() => openDuprClub(id)} />
          </View>
        )}
        {!id && duprClubId !== '' && (
          <LinkButton
            label={i18n.s('GroupSettings:dupr.see_default')}
            onPress={() => openDuprClub(duprClubId)}
          />
        )}
      </SettingsPane>
    );
  }
}

const styles = StyleSheet.create({
  linked: {
    marginTop: scale(16),
    paddingTop: scale(14),
    paddingHorizontal: scale(14),
    borderWidth: scale(1.5),
    borderRadius: scale(16),
    borderColor: Colors.GREEN,
    backgroundColor: Colors.PALEGREEN,
  },
});
