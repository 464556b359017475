/*
 * Holds the gender and age options of a profile. The constant lists carry translation keys, and
 * the two functions turn them into text on each call.
 */
import { PlayerAgeGroup, PlayerGender } from 'contract';
import { GENDER_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';

const { Male, Female, NonBinary } = PlayerGender;
const { Junior, Adult, Senior } = PlayerAgeGroup;

/** The profile options, in the order in which forms list them. */
export const GENDERS = [Male, Female, NonBinary].map((value) => ({
  value,
  icon: GENDER_ICON_MAP[value],
  label: `common:player_gender.${value}`,
}));

/**
 * Returns a function, so the translation is looked up when the option is shown and not when the
 * module loads. Under 18 becomes the lowercased word and 18, in brackets.
 */
const bound = (key: string, age: number) => () => `(${i18n.s(key).toLowerCase()} ${age})`;

export const AGE_GROUPS = [
  { value: Junior, label: `common:player_age.${Junior}`, years: bound('common:under', 18) },
  { value: Adult, label: `common:player_age.${Adult}`, years: () => '(18 - 55)' },
  { value: Senior, label: `common:player_age.${Senior}`, years: bound('common:above', 55) },
];

/** The same lists, translated, as the options of a `RadioGroup`. */
export const genderOptions = () =>
  GENDERS.map(({ value, icon, label }) => ({ value, icon, label: i18n.s(label) }));
/**
 * Unlike genders, age groups have no icon but a note with their years.
 */
export const ageGroupOptions = () =>
  AGE_GROUPS.map(({ value, label, years }) => ({ value, label: i18n.s(label), note: years() }));
