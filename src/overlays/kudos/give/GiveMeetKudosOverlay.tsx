/*
 * Lets the user give kudos to the people who took part in one meet. onNavigate decides first
 * whether the page is shown: when kudos were given already or no days are left, it goes to the
 * meet's kudos page instead. Otherwise one Loader holds the meet, from which the candidates, the
 * hint and the draft's callbacks are derived. The frame and the list share the draft, so a pick
 * made in the list changes the footer too.
 */
import { KudoReferenceType } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { Colors, Footer, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { ComponentState } from '~/stores/navigation';
import { CredPill } from '../CredPill';
import { GiveKudosFrame } from './GiveKudosFrame';
import { excludedUserIds } from './excludedUserIds';
import { KudosDraft } from './KudosDraft';
import { MeetCandidateList } from './MeetCandidateList';
import { daysLeft, meetCandidates } from './meetCandidates';

export default class GiveMeetKudosOverlay extends BaseOverlay<{ meetId: string }> {
  /**
   * Typed as a string in the route data and converted once. It stands above the draft because that
   * copies the id while the fields are being initialized.
   */
  private readonly meetId = Number(this.route.data.meetId);

  private readonly meet = new Loader({
    load: () => this.stores.services.meets.loadMeetById(this.meetId),
    cached: () => this.stores.states.meets.getByMeetId(this.meetId),
  });

  private readonly draft = new KudosDraft({
    referenceType: KudoReferenceType.Meet,
    referenceId: this.meetId,
    sport: () => this.meet.value?.sport,
    // Counts the same candidates that the list shows, so finish sends without asking once each of
    // them has a pick. With 6 candidates, 6 picks go out at once and 5 bring up the question.
    numEligible: () => this.candidates.length,
    // Runs after a cancel and also after finishing without picks, so both end with the toast about
    // the days left.
    onDiscard: () => {
      const num = this.meet.value ? daysLeft(this.meet.value) : 0;
      void this.close();
      this.stores.services.app.ui.toast({ message: i18n.s('GiveKudosOverlay:send_kudos_discard', { num }) });
    },
  });

  /**
   * Worked out anew on each read, so it follows the loaded meet and the current blocks. Empty
   * while there is no meet.
   */
  private get candidates() {
    return this.meet.value ? meetCandidates(this.meet.value, excludedUserIds()) : [];
  }

  override async onNavigate() {
    // The decision below needs a meet, but a cached one will do, so this waits for a load just
    // when there is none.
    if (!this.meet.value) await this.meet.load();
    const meet = this.meet.value;
    // Without a meet there is nothing to decide on, so the page opens and LoaderPage handles the
    // state of the loader.
    if (!meet || (!meet.hasGivenKudos && daysLeft(meet) > 0)) return ComponentState.Ready;
    await this.stores.services.navigation.post(`/overlays/meet-detail/${this.meetId}/kudos`);
    return ComponentState.Purge;
  }

  override async init() {
    // A host may have marked a no-show since the meet was cached, and the server refuses kudos for those.
    if (!this.meet.isSettled) await this.meet.load();
  }

  private readonly openMeet = () =>
    void this.stores.services.navigation.post(`/overlays/meet-detail/${this.meetId}`);

  override template() {
    return (
      <LoaderPage loader={this.meet} onBack={this.close}>
        {(meet) => (
          <GiveKudosFrame draft={this.draft} hint={this.renderHint(meet)}>
            <Touchable onPress={this.openMeet} style={styles.meet}>
              <Text type="item" numberOfLines={2} style={styles.wide}>
                {meet.name}
              </Text>
              <SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />
            </Touchable>
            <MeetCandidateList draft={this.draft} candidates={this.candidates} />
          </GiveKudosFrame>
        )}
      </LoaderPage>
    );
  }

  /**
   * The frame shows this while nobody is picked.
   */
  private renderHint(meet: Meet) {
    return (
      <Footer style={styles.hint}>
        <Text size={14} weight={700} style={styles.wide}>
          {i18n.s('GiveKudosOverlay:give_kudos_note')}
        </Text>
        <CredPill label={i18n.s('GiveKudosOverlay:days_left', { num: daysLeft(meet) })} />
      </Footer>
    );
  }
}

const styles = StyleSheet.create({
  meet: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(10),
    backgroundColor: Colors.PALEYELLOW,
  },
  wide: { flex: 1 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
});
