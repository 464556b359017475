/*
 * Provides the form rows that limit an activity by skill: the two ends of the level range, the
 * basis on which levels are measured, and how the limit is applied. `LevelRow` takes one of two
 * paths by sport, a typed number or a list of named levels, and both end in `onChange` with a
 * number or null.
 */
import { MeetSportLevelBasis, MeetSportLevelGateType, PICKLEBALL_SPORT_ID, type Sport } from 'contract';
import i18n from '~/common/i18n';
import { Option } from '~/components/forms';
import { levelName } from '~/components/sports/sportNames';
import stores from '~/stores';
import { levelLabel } from '~/stores/meets/levelLabel';
import type { ValueProps } from './ActivitySettings';
import { ChoiceRow, describedChoices } from './ChoiceRow';

interface LevelProps extends ValueProps<number | null> {
  sport: Sport;
  bound: 'min' | 'max';
}

/** Non-numeric text clears the bound. */
function parseRating(text: string): number | null {
  // Accepts a decimal comma: "3,5" becomes 3.5. Text such as "abc" or "3.5+" gives NaN, and so
  // null.
  const rating = Number(text.replace(',', '.'));
  return Number.isFinite(rating) ? rating : null;
}

/** One end of a level range: a typed rating for pickleball, a named level for other sports. */
export function LevelRow({ sport, bound, value, onChange }: LevelProps) {
  const title =
    bound === 'min'
      ? i18n.s('UpsertMeetOverlay:choose_minimum_sports_title')
      : i18n.s('UpsertMeetOverlay:choose_maximum_sports_title');
  const none = i18n.s('common:none');
  // Falls back to "none" when there is no label for the value.
  const summary = levelLabel(sport, value) ?? none;

  // Named levels come from the sport itself, after a null entry that removes the bound.
  if (sport.id !== PICKLEBALL_SPORT_ID) {
    const levels = sport.levels.map((level) => ({ value: level.value, text: levelName(sport, level) }));
    const choices = [{ value: null, text: none }, ...levels];
    return <ChoiceRow icon="ico-chart" {...{ title, summary, choices, value, onChange }} />;
  }

  // The dialog opens with the current rating filled in, and the answer goes through `parseRating`
  // before it reaches the form.
  const askForRating = () =>
    stores.services.app.ui.ask({
      title: bound === 'min' ? i18n.s('common:enter_min_level') : i18n.s('common:enter_max_level'),
      numeric: true,
      value: value ? String(value) : '',
      onAnswer: (text) => onChange(parseRating(text)),
    });
  return <Option icon="ico-chart" title={title} value={summary} action={askForRating} />;
}

const { SelfRating, DUPRSingles, DUPRDoubles } = MeetSportLevelBasis;

export const LevelBasisRow = (props: ValueProps<MeetSportLevelBasis>) => (
  <ChoiceRow
    {...props}
    icon="ico-scale"
    title={i18n.s('activity:level_basis')}
    choices={[SelfRating, DUPRSingles, DUPRDoubles].map((value) => ({
      value,
      text: i18n.s(`activity:level_basis.${value}`),
    }))}
  />
);

const { Guidance, AutoApprove, Strict } = MeetSportLevelGateType;

/**
 * Takes its choices from `describedChoices`, in the order of the array, unlike the basis row,
 * which builds plain texts.
 */
export const LevelGateRow = (props: ValueProps<MeetSportLevelGateType>) => (
  <ChoiceRow
    {...props}
    icon="ico-lock"
    title={i18n.s('activity:level_gate')}
    choices={describedChoices('activity:level_gate', [Guidance, AutoApprove, Strict])}
  />
);
