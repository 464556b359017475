export { Colors, PlaceColors } from 'contract';
export { familyName } from './familyName';
export * from './fonts';
export type { IconName } from './IconName';
export * from './icons';
export { LANGUAGE_MAP } from './languages';
export { MEET_PARTICIPANT_TEAM_UI } from './teams';
export { StatusColors, textColorOn } from './StatusColors';
