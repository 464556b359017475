/*
 * Chooses and draws the footer of a meet page. The view getter reduces the meet and the page to
 * plain facts, footerView turns them into a name, and VIEWS maps the name to a component. The
 * staff and excluded notes stand alone, outside the Footer, and have no RSVP buttons.
 */
import { MeetPrivacy, MeetStatus } from 'contract';
import type { ComponentType } from 'react';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { FootNote, ZumaroAdminPrivilegeBanner } from '~/components/pages/FootNote';
import { Celebration, Footer } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { mayGiveKudos } from '../kudos/mayGiveKudos';
import type { MeetPage } from '../page/MeetPage';
import { InvitedFooter, JoinFooter, ReservedSpotFooter } from './AnswerFooters';
import { FooterActions } from './FooterActions';
import { type FooterView, footerView } from './footerView';
import { type FooterProps, HoldFooter, HostingFooter, PlayingFooter, RoleFooter } from './InFooters';
import { GiveKudosFooter, SeeKudosFooter, SeeMatchesFooter } from './PastFooter';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/**
 * Partial because 'staff' and 'excluded' are handled in template and 'nothing' has no component.
 * The compiler will not notice a missing entry for a new view: the footer would simply be absent.
 */
const VIEWS: Partial<Record<FooterView, ComponentType<FooterProps>>> = {
  give_kudos: GiveKudosFooter,
  see_kudos: SeeKudosFooter,
  see_matches: SeeMatchesFooter,
  reserved: ReservedSpotFooter,
  hold: HoldFooter,
  role: RoleFooter,
  playing: PlayingFooter,
  hosting: HostingFooter,
  invited: InvitedFooter,
  join: JoinFooter,
};

/** Shows the user's status in the meet, and their RSVP buttons. */
export class MeetDetailFooterComponent extends BaseComponent<Props> {
  /**
   * One instance serves all views, so the double tap guard still holds when the first tap swaps
   * one footer for another.
   */
  private readonly actions = new FooterActions(this.props.page);

  private get view(): FooterView {
    const { meet, page } = this.props;
    const { isInClub, userParticipant: own } = meet;
    // Exclusion concerns club members without an RSVP in a private meet. A single group link meant
    // for the user lifts it, and so does any RSVP.
    const isPrivate = meet.privacy === MeetPrivacy.Private;
    return footerView({
      own,
      isInClub,
      isCancelled: meet.status === MeetStatus.Cancelled,
      isPast: meet.isPast,
      mayGiveKudos: mayGiveKudos(meet),
      hasMatches: page.tabs.has('matches'),
      isSeenByPrivilege: page.isSeenByPrivilege,
      isExcluded: isPrivate && !own && isInClub && !meet.groups.some((link) => link.isForUser),
    });
  }

  override template({ meet, page }: Props) {
    const { view } = this;
    if (view === 'staff') return <ZumaroAdminPrivilegeBanner />;
    if (view === 'excluded')
      return <FootNote text={i18n.s('MeetDetailFooterComponent:exclude_club_member_meet_private_note')} />;
    // FooterActions starts the celebration after a confirmed join, and it is switched off here
    // once it finishes.
    const View = VIEWS[view];
    if (!View) return null;
    return (
      <Footer>
        <View meet={meet} actions={this.actions} />
        {page.isCelebrating && <Celebration onFinish={() => page.setCelebrating(false)} />}
      </Footer>
    );
  }
}
