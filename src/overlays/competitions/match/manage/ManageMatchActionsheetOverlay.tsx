/*
 * Renders the bottom sheet in which a match gets its time, court and referees. The route's data
 * says which match it is and, optionally, which single section to show. The sections save their
 * own changes, so the sheet has nothing to submit: the done button, a tap on the backdrop and a
 * picked court all end in the same `onClose`.
 */
import { observable } from 'mobx';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { capitalize } from '~/common/utilities';
import { OverlaySheet } from '~/components/pages/OverlaySheet';
import { Colors, LinkButton, scale, TopSpace, TransitionConfig, TransitionTypes } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { CompetitionOverlay } from '../../lifecycle/CompetitionOverlay';
import { findMatch } from '../CompetitionMatchDetailModel';
import { UnavailableMatch } from '../page/placeholders';
import { pickStart, startText } from '../schedule';
import { CourtSection } from './CourtSection';
import { MatchSection, PLATE } from './MatchSection';
import { RefereeSection } from './RefereeSection';
import { SectionCard } from './SectionCard';

/** Sets the time, court and referees of a match. A `context` narrows it to one of those. */
export default class ManageMatchActionsheetOverlay extends CompetitionOverlay<{
  matchId: string;
  /**
   * Compared with 'schedule', 'court' and 'refs'. Any other non-empty value matches no section and
   * leaves just the done button.
   */
  context?: string;
}> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  readonly isSheet = true;
  /**
   * Observable, so that setting it renders the sheet again with its leaving state.
   */
  @observable private accessor isLeaving = false;

  /**
   * An arrow function, because it is handed to several children as a bare callback and needs its
   * `this`. The flag is set before closing starts, so the sheet learns that it is leaving while it
   * is still mounted.
   */
  private readonly onClose = () => {
    this.isLeaving = true;
    void this.close();
  };

  protected renderPage(competition: Competition) {
    // Looked up on each render, so a match that can no longer be found turns into the placeholder
    // instead of a sheet with stale data.
    const match = findMatch(this.route.data);
    if (!match) return <UnavailableMatch onBack={this.close} />;
    const props = { competition, match };
    const { context } = this.route.data;
    const shows = (section: string) => !context || context === section;
    return (
      <OverlaySheet at="foot" hasCross={false} isLeaving={this.isLeaving} onClose={this.onClose}>
        <TopSpace />
        <ScrollView contentContainerStyle={styles.content}>
          <Pressable accessible={false} tabIndex={-1} style={styles.backdrop} onPress={this.onClose} />
          {!context && <MatchSection {...props} />}
          {shows('schedule') && (
            <SectionCard
              icon="ico-schedule"
              title={capitalize(startText(props) ?? i18n.s('ManageMatchActionsheetOverlay:unscheduled'))}
              action={<LinkButton label={i18n.s('common:choose')} onPress={() => pickStart(props)} />}
            />
          )}
          {shows('court') && <CourtSection {...props} onClose={this.onClose} />}
          {shows('refs') && <RefereeSection {...props} />}
          <LinkButton
            size={17}
            color={Colors.WHITE}
            label={i18n.s('common:done')}
            onPress={this.onClose}
            style={styles.done}
          />
        </ScrollView>
      </OverlaySheet>
    );
  }
}

/**
 * The content fills at least the height of the scroll view, and the backdrop takes what the cards
 * leave over. That pushes the cards to the bottom and makes the free space above them a place to
 * tap to close.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: scale(10), paddingHorizontal: scale(12), paddingBottom: safeBottomSpace },
  backdrop: { flexGrow: 1 },
  done: { alignItems: 'center', ...PLATE },
});
