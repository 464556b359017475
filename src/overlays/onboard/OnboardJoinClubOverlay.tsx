/*
 * Lets the user find and join a club, then leads on to the completed page. The search field and
 * the club list are siblings, so this overlay relays typed text and its own activation to the list
 * through a ref and keeps no keyword itself. The arrow button depends on the groups in state,
 * while the skip button is there from the start; both lead to the same page.
 */
import { createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { CircularRightArrowButton, Text, Touchable } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import { FindPlayersInput } from './FindPlayersInput';
import { CommunityClubsPane } from './CommunityClubsPane';
import { StepHeader } from './StepHeader';

/** The onboarding step that suggests clubs for the chosen sports and community. */
export default class OnboardJoinClubOverlay extends BaseOverlay {
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  /**
   * Null until the pane is mounted, hence the optional calls below. Text or an activation that
   * comes earlier is dropped.
   */
  private readonly clubs = createRef<CommunityClubsPane>();

  /** With a membership of any kind there is nothing left to do here. */
  private get hasUserGroups(): boolean {
    // The length of the list would not do, because state can also hold clubs with a null
    // userStatus. Statuses of null and null give false; a single non-null one, pending included,
    // gives true.
    return this.stores.states.groups.groups.some(({ userStatus }) => userStatus !== null);
  }

  /**
   * The request is not awaited, so init finishes before the groups have arrived.
   */
  override async init() {
    // A user who left the app at this step returns without their pending clubs loaded.
    void this.stores.services.groups.loadUserGroups();
  }

  /**
   * The pane is a child and not an overlay of its own, so its onActive has to be called from here.
   * Awaiting it also passes a failure on to the caller.
   */
  override async onActive() {
    await this.clubs.current?.onActive();
  }

  /**
   * Shared by the skip button and the arrow, so a user arrives at the same page with or without a
   * club.
   */
  private readonly onComplete = () => this.stores.services.navigation.post('/overlays/onboard/completed');

  /**
   * Leads to the tutorial on managing a club, not straight to a form.
   */
  private readonly onCreateClub = () =>
    this.stores.services.navigation.post('/overlays/help/tutorials/manage-club');

  override template() {
    return (
      <View style={styles.page}>
        <PageAnnouncement title={i18n.s('OnboardJoinClubOverlay:header')} />
        <StepHeader onBack={this.close} onSkip={this.onComplete} />
        <View style={styles.head}>
          <Text type="screenTitle" role="heading">
            {i18n.s('OnboardJoinClubOverlay:header')}
          </Text>
          <Text type="body" color={Colors.DARKGRAY} style={styles.intro}>
            {i18n.s('OnboardJoinClubOverlay:intro')}
          </Text>
          <FindPlayersInput keyword={null} onSearch={(text) => this.clubs.current?.onKeywordChange(text)} />
        </View>
        <Touchable role="link" style={styles.strip} onPress={this.onCreateClub}>
          <Text type="body" align="center">
            {i18n.s('OnboardJoinClubOverlay:club_leader.prompt')}{' '}
            <Text size={14} weight={700} color={Colors.BLUE}>
              {i18n.s('common:create_group')}
            </Text>
          </Text>
        </Touchable>
        <CommunityClubsPane ref={this.clubs} view="suggested" cardType="join" />
        {this.hasUserGroups && <CircularRightArrowButton onPress={this.onComplete} style={styles.next} />}
      </View>
    );
  }
}

/**
 * The arrow floats over the club list, so the list does not shift when it appears. The safe bottom
 * space keeps it above the system's own area.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  head: { paddingHorizontal: scale(16), paddingBottom: verticalScale(14) },
  intro: { marginBottom: verticalScale(12) },
  strip: {
    minHeight: scale(38),
    justifyContent: 'center',
    paddingVertical: scale(8),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.PALEYELLOW,
  },
  next: { position: 'absolute', right: scale(16), bottom: safeBottomSpace + verticalScale(10) },
});
