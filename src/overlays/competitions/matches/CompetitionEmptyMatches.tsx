/*
 * Fills the matches pane with a picture, a note and a button that leads to the confirmed teams or
 * players. The note depends on the user's role and on whether pools still have to be set.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { CompetitionDrawFormat } from '~/stores/competitions';
import { EmptyNote } from './EmptyNote';
import { showConfirmedTeams } from './links';
import type { MatchesPaneProps } from './panes';
import { PaneScroll } from './PaneScroll';

/** Shown while there are no matches, or while the draw is hidden from the user. */
export const CompetitionEmptyMatches = observer(({ competition, ...refresh }: MatchesPaneProps) => {
  const { confirmedTeams, drawFormatData, isSinglePlayer, isUserAdmin } = competition;
  const type = i18n.s(`CompetitionMatchesPane:${isSinglePlayer ? 'players' : 'teams'}`);
  // One confirmed team with a group is enough to end this state. With no confirmed teams at all it
  // holds too, since `some` is false for an empty list.
  const needSetPools =
    isUserAdmin &&
    drawFormatData.value === CompetitionDrawFormat.PoolPlay &&
    !confirmedTeams.some((team) => team.group);
  // Missing pools come first; otherwise admins and other users get different notes.
  const text = needSetPools
    ? i18n.s('CompetitionMatchesPane:empty_matches_without_setting_pools', { type })
    : i18n.s(`CompetitionMatchesPane:${isUserAdmin ? 'matches_no_teams_note' : 'pending_matches_note'}`);
  const label = i18n.s('CompetitionMatchesPane:review_type', { type });
  return (
    <PaneScroll {...refresh}>
      <EmptyNote
        picture={drawFormatData.image}
        text={text}
        action={{ label, onPress: () => showConfirmedTeams(competition) }}
      />
    </PaneScroll>
  );
});
