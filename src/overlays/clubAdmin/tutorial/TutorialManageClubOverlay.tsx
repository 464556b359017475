/*
 * Presents the club features as a series of tabs, an introduction followed by one illustrated page
 * per feature. The page table drives both the tabs and their contents, and the footer for creating
 * a club stays in view on all of them.
 */
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { TutorialFrame, TutorialIntro, TutorialPage } from '~/components/help';
import { PageTabs } from '~/components/tabs';
import { Colors, Images } from '~/components/ui';
import { TutorialManageClubFooterComponent } from './TutorialManageClubFooterComponent';

/**
 * The order here is the order of the tabs. A new entry also needs translations for its key and for
 * the key with '_note' added.
 */
const PAGES = {
  manage_members: { picture: Images.clubTutorialMembers, width: 330, height: 389 },
  activities: { picture: Images.clubTutorialActivities, width: 300, height: 362 },
  forum: { picture: Images.clubTutorialForum, width: 240, height: 370 },
  chat: { picture: Images.clubTutorialChat, width: 240, height: 370 },
};

type Tab = 'intro' | keyof typeof PAGES;

/** Shows what a club can do, and starts the setup of a new one. */
export default class TutorialManageClubOverlay extends BaseOverlay {
  private readonly tabs = new PageTabs<Tab>(this, {
    // The introduction is put in front by hand because it has no entry in the table and is drawn
    // by another component.
    keys: () => ['intro', ...(Object.keys(PAGES) as Tab[])],
    title: (key) => i18n.s(`TutorialManageClubOverlay:${key}`),
  });

  private readonly renderPage = (key: Tab) => {
    const note = i18n.s(`TutorialManageClubOverlay:${key}_note`);
    // The picture comes after the spread on purpose: it replaces the table's function with the
    // image that the function returns.
    if (key !== 'intro') return <TutorialPage {...PAGES[key]} picture={PAGES[key].picture()} note={note} />;
    return (
      <TutorialIntro
        picture={Images.clubTutorialIntro()}
        note={note}
        hint={i18n.s('TutorialManageClubOverlay:swipe_to_learn_more')}
        onNext={() => this.tabs.select('manage_members')}
      />
    );
  };

  override template() {
    // Page and footer swap their two yellows when the introduction is left, so they contrast on
    // every tab.
    const isIntro = this.tabs.active === 'intro';
    return (
      <TutorialFrame
        title={i18n.s('TutorialManageClubOverlay:title')}
        tabs={this.tabs}
        backgroundColor={isIntro ? Colors.YELLOW : Colors.LIGHTYELLOW}
        footer={
          <TutorialManageClubFooterComponent backgroundColor={isIntro ? Colors.LIGHTYELLOW : Colors.YELLOW} />
        }
        onBack={this.close}
      >
        {this.renderPage}
      </TutorialFrame>
    );
  }
}
