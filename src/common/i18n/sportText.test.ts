/*
 * Looks up the texts about sets for each sport in each language, and lists those that are empty or
 * that say "set" although the sport has its own `sets_term`.
 */
import { Language, SportsCatalogue } from 'contract';
import i18n, { sportText } from '.';

const ABOUT_SETS = [
  'CompetitionMatchDetailOverlay:edit_score',
  'matches:add_set',
  'matches:clear_all_assignment_alert',
  'matches:clear_set_assignment_alert',
  'matches:delete_extra_scoreset_alert',
  'matches:delete_score_set_prompt',
  'matches:delete_score_set_prompt_with_scores',
  'matches:deleting_set',
  'matches:edit_set_name',
  'matches:manage_scoresets',
  'matches:mark_tiebreaker',
  'matches:remove_set',
  'matches:set',
  'matches:set_name',
  'matches:tiebreaker',
  'matches:unmark_tiebreaker',
];

test.each(Object.values(Language))(
  'sports with games, or with one score a match, never speak of sets, in "%s"',
  (language) => {
    i18n.init(language);
    const texts = SportsCatalogue.sports.flatMap((sport) =>
      ABOUT_SETS.map((key) => ({ sport, key, text: sportText(sport, key) })),
    );
    // An unknown key gives an empty string, so a missing translation fails here too. The word
    // boundaries let "settings" pass but catch "Set" and "sets".
    const wrong = texts.filter(({ sport, text }) => !text || (sport.sets_term && /\bsets?\b/i.test(text)));
    expect(wrong.map(({ sport, key, text }) => `${sport.key}, ${key}: ${text}`)).toEqual([]);
  },
);
