import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { FooterRow, MainButton, SmallButton, StatusLine } from '~/components/details/FooterParts';
import { AsyncAction } from '~/components/forms';
import { Colors, Footer, scale, SvgIcon, Text } from '~/components/ui';
import { EXCLUDED } from '../joining';
import { FOOTER_ACTIONS, type FooterAction, type FooterHost, labelOf } from './footerActions';
import { footerView } from './footerView';

/** The user's next step in a competition. Put it below the scrolling content. */
export class CompetitionDetailFooterComponent extends BaseComponent<FooterHost> {
  private readonly action = new AsyncAction((action: FooterAction) => FOOTER_ACTIONS[action].run(this.props));

  private start(action: FooterAction): void {
    const { competition } = this.props;
    const run = () => this.action.run(action);
    const question = FOOTER_ACTIONS[action].question?.(competition);
    if (!question) return void run();
    this.stores.services.app.ui.confirm({
      body: question,
      yes: labelOf(action, competition),
      no: i18n.s('common:dismiss'),
      onConfirm: run,
    });
  }

  private showMore(actions: readonly FooterAction[]): void {
    this.stores.services.app.ui.showActionSheet({
      title: this.props.competition.name,
      options: actions.map((action) => ({
        text: labelOf(action, this.props.competition),
        textColor: FOOTER_ACTIONS[action].isDestructive ? Colors.RED : undefined,
        action: () => this.start(action),
      })),
    });
  }

  override template({ competition, page, teamId }: FooterHost) {
    // The app's clock is observable, so the footer follows the registration period.
    const { app, user } = this.stores.states;
    const isInvited = Boolean(page?.accessToken) || !user.hasPrivilegedAccess;
    const view = footerView(competition, { now: app.now, teamId, isInvited });
    if (!view) return null;
    if (view.isExcluded) return <ExcludeClubMemberPrivateNoteViewComponent />;
    const { top, main, left, more = [] } = view;
    const line = top && (
      <StatusLine
        text={top.text}
        isIn={top.look === 'done'}
        color={top.look === 'club' ? Colors.BLUE : undefined}
        isBeside={!main}
      />
    );
    return (
      <Footer>
        {main && line}
        <FooterRow>
          {left && (
            <SmallButton
              icon="ico-cancel"
              tone="red"
              label={labelOf(left, competition)}
              onPress={() => this.action.run(left)}
            />
          )}
          {more.length > 0 && (
            <SmallButton
              icon="ico-more"
              tone="blue"
              label={i18n.s('common:more')}
              onPress={() => this.showMore(more)}
            />
          )}
          {main ? (
            <MainButton
              label={labelOf(main, competition)}
              type={FOOTER_ACTIONS[main].button}
              {...this.action.button(main)}
            />
          ) : (
            line
          )}
        </FooterRow>
      </Footer>
    );
  }
}

const ExcludeClubMemberPrivateNoteViewComponent = () => (
  <Footer style={styles.notice}>
    <SvgIcon name="ico-lock" size={18} />
    <Text size={13} style={styles.shrinks}>
      {i18n.s(EXCLUDED)}
    </Text>
  </Footer>
);

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
    backgroundColor: Colors.PALEYELLOW,
  },
  shrinks: { flexShrink: 1 },
});
