/*
 * At most one step is shown, the one footerAction picks, in one of four forms: a plain button, a
 * note with a link that reopens the match, a bare note when a bracket match lacks a winner, or a
 * link to the later match that has to be reopened first. The button and the reopening link both
 * run their entry in ACTIONS through the same useAsyncAction state.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { useAsyncAction } from '~/components/forms';
import { Button, Footer, LinkButton, Text } from '~/components/ui';
import stores from '~/stores';
import type { MatchProps } from '../../matches/card/sides';
import { openMatch } from '../../matches/links';
import { matchTitle } from '../../matches/titles';
import { pairingText } from '../sideName';
import { type FooterAction, footerAction, lastPlayedAfter } from './controls';
import { finalize, restore, unfinalize } from './matchActions';

/**
 * The two excluded actions run nothing and have forms of their own. A new FooterAction won't
 * compile until it gets an entry here or is excluded too.
 */
const ACTIONS: Record<
  Exclude<FooterAction, 'seeLater' | 'needsWinner'>,
  { text: string; run: (props: MatchProps) => unknown }
> = {
  start: {
    text: 'competitions:start_competition',
    run: ({ competition }) => stores.services.competitions.ui.onStartCompetition(competition.id),
  },
  restore: { text: 'matches:unremove_match', run: restore },
  unfinalize: { text: 'matches:unfinalize_match', run: unfinalize },
  finalize: { text: 'matches:finalize_match', run: finalize },
};

/** An admin's next step with the match. Renders nothing for anyone else. */
export const CompetitionMatchDetailFooter = observer((props: MatchProps) => {
  // Stays above the early returns, because React needs the same hooks on each render and the
  // action can turn null or back.
  const update = useAsyncAction();
  const action = footerAction(props, props.competition.states.app.now);
  if (!action) return null;
  if (action === 'seeLater') return <LaterMatch {...props} />;
  if (action === 'needsWinner')
    return (
      <Footer style={styles.centered}>
        <Text type="note" role="status" align="center">
          {i18n.s('matches:error.no_winner')}
        </Text>
      </Footer>
    );
  const label = i18n.s(ACTIONS[action].text);
  const button = update.button(() => ACTIONS[action].run(props));
  if (action !== 'unfinalize')
    return (
      <Footer>
        <Button label={label} {...button} />
      </Footer>
    );
  return (
    <Footer style={styles.centered}>
      <Text type="note" role="status">
        {i18n.s('matches:match_has_been_finalized')}
      </Text>
      <LinkButton size={15} label={label} onPress={button.onPress} />
    </Footer>
  );
});

/** Why the match can't be reopened. */
const LaterMatch = observer((props: MatchProps) => {
  const { competition } = props;
  // 'seeLater' is returned only when this lookup finds a match. It takes the last one played, so a
  // chain of results is reopened from its end backwards.
  const later = lastPlayedAfter(props)!;
  const name = `${matchTitle(competition, later)} · ${pairingText({ competition, match: later })}`;
  return (
    <Footer style={styles.centered}>
      <Text type="note" role="status" align="center">
        {i18n.s('matches:error.later_match_completed')}
      </Text>
      <LinkButton size={15} align="center" label={name} onPress={() => openMatch(competition, later.id)} />
    </Footer>
  );
});

const styles = StyleSheet.create({ centered: { alignItems: 'center' } });
