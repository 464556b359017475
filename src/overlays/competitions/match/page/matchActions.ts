/*
 * Sends an admin's changes to the match service and asks first where a change would cost
 * something. protectLaterScores guards the scores of later matches, while deleting a match,
 * reopening one whose team has left, forfeiting a scored match and clearing scores have questions
 * of their own. Finalizing, reopening, restoring and removing hold the page under a loader;
 * forfeiting and clearing show a message on success instead.
 */
import { CompetitionMatchTeamStatus } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n, { sportText } from '~/common/i18n';
import type { SideNumber } from '~/components/competitions/matchRoles';
import stores from '~/stores';
import { hasScore, type MatchProps } from '../../matches/card/sides';
import { isUserMade } from '../../matches/extraMatches';
import { askToClearLaterScores } from '../../matches/laterScores';
import { sideName } from '../sideName';
import { hasLaterScores, sideGone } from './controls';

/**
 * Looked up on each call, so importing this module doesn't need the stores to be ready.
 */
const service = () => stores.services.competitions.match;
const ui = () => stores.services.app.ui;

/** Blocks the page until the server responds. */
async function withLoader(send: () => Promise<APIResponse>, textKey?: string): Promise<boolean> {
  ui().toggleLoader(true, textKey && i18n.s(textKey));
  try {
    return (await send()).isSuccess;
  } finally {
    // Also runs when the request throws, so the page doesn't stay blocked. The error still reaches
    // the caller.
    ui().toggleLoader(false);
  }
}

/** Asks first if the change would wipe the scores of a later match. */
const protectLaterScores = (props: MatchProps, actionKey: string, change: () => Promise<unknown>) =>
  hasLaterScores(props) ? askToClearLaterScores(i18n.s(actionKey), change) : change();

export const finalize = ({ competition, match }: MatchProps) =>
  withLoader(() => service().toggleFinalization(competition.id, match.id, true), 'matches:finalizing');

export function unfinalize(props: MatchProps) {
  // Passed on as a callback, so the question about later scores comes after the one about the team
  // that left, and is skipped if that one is declined.
  const reopen = () =>
    protectLaterScores(props, 'matches:unfinalize_match', () =>
      withLoader(() => service().toggleFinalization(props.competition.id, props.match.id, false)),
    );
  const side = sideGone(props);
  if (!side) return reopen();
  return ui().confirm({
    title: i18n.s('matches:reopen_walkover.title'),
    body: i18n.s('matches:reopen_walkover.body', { name: sideName(props, side) }),
    yes: i18n.s('matches:unfinalize_match'),
    onConfirm: reopen,
  });
}

export const restore = (props: MatchProps) =>
  protectLaterScores(props, 'matches:unremove_match', () =>
    withLoader(() => service().toggleRemoval(props.competition.id, props.match.id, false)),
  );

/** A generated match is only marked as removed. One made by hand is deleted for good, so that asks first. */
export async function remove(props: MatchProps, close: () => unknown): Promise<void> {
  const { competition, match } = props;
  const run = async (send: () => Promise<APIResponse>, successKey?: string) => {
    // A failed request ends here, which leaves the page open with the match still on it.
    if (!(await withLoader(send, 'matches:removing_match'))) return;
    if (successKey) ui().indicate(i18n.s(successKey));
    await close();
  };
  const removeIt = () =>
    isUserMade(match)
      ? run(() => service().deleteCompetitionMatch(match.id, competition.id), 'matches:match_deleted')
      : run(() => service().toggleRemoval(competition.id, match.id, true));
  // Asks one question at most. A match made by hand that has later scores gets the one about those
  // scores in place of the delete confirmation below.
  if (!isUserMade(match) || hasLaterScores(props))
    return void (await protectLaterScores(props, 'matches:remove_match', removeIt));
  ui().confirm({
    body: i18n.s('matches:delete.confirmation'),
    yes: i18n.s('common:delete'),
    onConfirm: removeIt,
  });
}

export function setForfeit(props: MatchProps, side: SideNumber, isForfeit: boolean) {
  const { competition, match } = props;
  const status = isForfeit ? CompetitionMatchTeamStatus.Forfeit : CompetitionMatchTeamStatus.Confirmed;
  // The service takes one status per side. A forfeit of side 2 is sent as [undefined, Forfeit],
  // which names no status for side 1.
  const statuses = side === 1 ? [status, undefined] : [undefined, status];
  const change = async () => {
    const { isSuccess } = await service().toggleForfeitMatch(competition.id, match.id, ...statuses);
    if (isSuccess) ui().indicate(i18n.s(isForfeit ? 'matches:forfeited' : 'matches:unforfeited'));
  };
  const actionKey = isForfeit ? 'matches:forfeit_match' : 'matches:unforfeit_match';
  // What is left for the question below is a forfeit that overrides this match's own scores with
  // no later scores at stake, such as after an 11–5 set.
  if (!isForfeit || hasLaterScores(props) || !match.scores.some(hasScore))
    return protectLaterScores(props, actionKey, change);
  return ui().confirm({
    title: i18n.s('matches:forfeit_scored.title'),
    body: i18n.s('matches:forfeit_scored.body', { name: sideName(props, side) }),
    yes: i18n.s(actionKey),
    onConfirm: change,
  });
}

export function askToClearScores({ competition, match }: MatchProps): void {
  ui().confirm({
    body: sportText(competition.sport, 'matches:delete_extra_scoreset_alert'),
    no: i18n.s('common:dismiss'),
    yes: i18n.s('matches:clear'),
    // Nothing is sent until the user confirms, and the message waits for a successful response.
    async onConfirm() {
      const { isSuccess } = await service().resetCompetitionMatch(competition.id, match.id);
      if (isSuccess) ui().indicate(i18n.s('matches:cleared'));
    },
  });
}
