export { Colors } from './Colors';
export { familyName } from './familyName';
export * from './fonts';
export type { IconName } from './IconName';
export * from './icons';
export { LANGUAGE_MAP } from './languages';
export { MEET_PARTICIPANT_TEAM_UI } from './teams';
export { PlaceColors, StatusColors, textColorOn } from './StatusColors';
