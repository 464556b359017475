/*
 * Turns the settings of a schedule into short texts: lead time, level range, format, notes on the
 * level gate and a suggested name. The functions keep no state, and several return an empty string
 * when there is nothing to say.
 */
import { MeetSportLevelBasis, MeetSportLevelGateType, PICKLEBALL_SPORT_ID } from 'contract';
import i18n from '~/common/i18n';
import { levelRange } from '~/components/sports/sportNames';
import { defaultName } from '~/components/activityForm';
import type { Schedule } from '~/stores/schedules';

const { Guidance, AutoApprove, Strict } = MeetSportLevelGateType;

/** A lead time in weeks, days or hours, rounded to half an hour. */
export function formatPublished(seconds: number): string {
  // Rounds the count of half hours and then halves it: 5,000 seconds are 2.78 half hours, rounded
  // to 3, which gives 1.5 hours.
  const hours = Math.round(seconds / 1800) / 2;
  // The unit is chosen from the rounded hours, and Number drops trailing zeros: 36 hours become
  // 1.5 days, 240 hours become 1.43 weeks.
  const inUnitsOf = (unit: number) => ({ duration: Number((hours / unit).toFixed(2)) });
  if (hours >= 168) return i18n.s('ScheduleDetailOverlay:duration_week', inUnitsOf(168));
  if (hours >= 24) return i18n.s('ScheduleDetailOverlay:duration_date', inUnitsOf(24));
  return i18n.s('ScheduleDetailOverlay:duration_time', inUnitsOf(1));
}

/** When the schedule opens its meets. */
export const openingNote = ({ publishLeadTime }: Schedule) =>
  i18n.s('ScheduleDetailOverlay:meet_auto_created_note', { duration: formatPublished(publishLeadTime) });

/** Empty without level bounds. */
export function formattedSportLevel(schedule: Schedule): string {
  // A bound of 0 counts as unset, just like null or undefined.
  const min = schedule.minSportLevelValue ? schedule.minSportLevelLabel : undefined;
  const max = schedule.maxSportLevelValue ? schedule.maxSportLevelLabel : undefined;
  return levelRange(min, max);
}

/**
 * Empty when the group or its sport is not there, or when no format of the sport has this id.
 */
export function formatName({ group, sportFormatId }: Schedule): string {
  const format = group?.sport?.formats.find(({ id }) => id === sportFormatId);
  return format ? i18n.s(`sports:${group!.sport!.key}.formats.${format.key}`) : '';
}

/** The rating that a pickleball level gate reads; for a self rating, the type of the gate. */
export function levelBasisNote({ group, sportLevelBasis, sportLevelGateType }: Schedule): string {
  // Must come first, since the lookups below would return a note for other sports and for Guidance
  // too.
  if (group?.sportId !== PICKLEBALL_SPORT_ID || sportLevelGateType === Guidance) return '';
  if (sportLevelBasis === MeetSportLevelBasis.SelfRating)
    return i18n.s(`activity:level_gate.${sportLevelGateType}`);
  return i18n.s(`activity:level_basis.${sportLevelBasis}`);
}

export function levelGateNote({ sportLevelGateType, autoApproval }: Schedule): string {
  if (sportLevelGateType === Strict) return i18n.s('activity:level_gate.strict');
  return sportLevelGateType === AutoApprove && autoApproval ? i18n.s('activity:level_gate.2.note') : '';
}

/**
 * saveDraft falls back to this when the draft's name is blank or only spaces.
 */
export const suggestedName = ({ states, participants, group, sportFormatId }: Schedule) =>
  defaultName(states, participants, group?.sport, sportFormatId);
