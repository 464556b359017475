/*
 * Shows one of the user's own coach profiles, with a status bar and a menu to edit, switch or
 * delete it. The loader finds the profile by the id from the route, and the page is drawn from its
 * value. Each change runs as an AsyncAction. Switching from the menu closes the page on success,
 * while switching from the status bar leaves it open.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { LoaderPage, LoadingPage } from '~/components/loading';
import { sportName } from '~/components/sports/sportNames';
import { Colors, OverlayHeader } from '~/components/ui';
import type { Coach } from '~/stores/coaches';
import { CoachProfile } from './CoachProfile';
import { CoachStatusBar } from './CoachStatusBar';
import { confirmCoachDeletion, isActive, ownCoachLoader, switchCoachStatus } from './ownCoach';

/** One of the user's own coach profiles, with its photos. */
export default class CoachDetailOverlay extends BaseOverlay<{ coachId: string }> {
  /**
   * The route gives text, but the services take a number. It must stand before the loader, as
   * fields are set in order.
   */
  private readonly coachId = Number(this.route.data.coachId);
  private readonly loader = ownCoachLoader(this.coachId);

  private readonly switchStatus = new AsyncAction(async (coach: Coach) => {
    // A switch that did not go through keeps the page open.
    if (await switchCoachStatus(coach)) await this.close();
  });

  /** The page stays, to show the new status. */
  private readonly switchInPlace = new AsyncAction(switchCoachStatus);

  private readonly deletion = new AsyncAction(async () => {
    const { app, coaches } = this.stores.services;
    // On failure the page stays and the message of success is skipped.
    if (!(await coaches.coach.deleteCoachProfile(this.coachId)).isSuccess) return;
    // Closing is awaited, so the message appears after the page has gone.
    await this.close();
    app.ui.indicate(i18n.s('CoachDetailOverlay:coach_deleted'));
  });

  override async init() {
    await this.loader.load();
  }

  private showMenu(coach: Coach): void {
    const { app, navigation } = this.stores.services;
    // Each option acts on the coach that was shown when the menu was opened.
    app.ui.showActionSheet({
      title: i18n.s('CoachDetailOverlay:your_coach_profile'),
      options: [
        {
          icon: 'ico-pen',
          text: i18n.s('common:edit'),
          action: () => void navigation.post(`/overlays/coaches/manage-coach-profile/${coach.id}`),
        },
        {
          icon: 'ico-whistle',
          text: i18n.s(isActive(coach) ? 'CoachDetailOverlay:deactivate' : 'CoachDetailOverlay:activate'),
          action: () => void this.switchStatus.run(coach),
        },
        {
          icon: 'ico-trash',
          text: i18n.s('common:delete'),
          textColor: Colors.RED,
          // The deletion is handed over to be run by the confirmation, not started here.
          action: () => confirmCoachDeletion(this.deletion.run),
        },
      ],
    });
  }

  override template() {
    // The profile can vanish from the loader before the deletion has finished closing the page. A
    // loading page covers that moment, in place of what LoaderPage shows without a value.
    if (this.deletion.isBusy && !this.loader.value) return <LoadingPage onBack={this.close} />;
    return (
      <LoaderPage loader={this.loader} onBack={this.close}>
        {(coach) => (
          <View style={styles.page}>
            <OverlayHeader
              showBackButton
              shadow={false}
              onBack={this.close}
              title={i18n.s('CoachDetailOverlay:coach_profile_title', {
                sportName: coach.sport ? sportName(coach.sport) : '',
              })}
              buttons={[
                { icon: 'ico-more', label: i18n.s('common:more'), action: () => this.showMenu(coach) },
              ]}
            />
            <CoachStatusBar coach={coach} onSwitch={() => void this.switchInPlace.run(coach)} />
            <CoachProfile coach={coach} />
          </View>
        )}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
