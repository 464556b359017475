import './clubPages.ts';

export { competitionsOfPerson, kudosReceivedIn, type ActivityWish } from './activities.ts';
export * from './asks.ts';
export { statusCounts } from './clubPages.ts';
export { createMeet, usualName } from './create.ts';
export { dayText, timeText } from './dates.ts';
export { tellChanges, withSettings } from './editor.ts';
export { given, without } from './given.ts';
export { changeMeet } from './keep.ts';
export { locationIn, locationRecord } from './locations.ts';
export { matches as meetMatches, matchesOf, matchOfSet, type Match } from './matches/stored.ts';
export { mayScore } from './matches/rights.ts';
export { competitionSets } from './matches/sets.ts';
export { competitionSheets } from './matches/sheets.ts';
export {
  chatPeopleOf,
  entryOf,
  hostsOf,
  isCollectorOf,
  isHostOf,
  isUnasked,
  managesMatches,
  maySee,
  peopleOf,
} from './people.ts';
export { newEntry } from './newEntry.ts';
export { meetRecord, ownEntryRecord } from './records.ts';
export { meetsRoutes } from './routes.ts';
export { consistent, formatOf, settingsIn, USUAL_SETTINGS } from './settings.ts';
export { MEET, meets, meetsOfClub, type Entry, type Meet, type StoredSettings } from './stored.ts';
export { tellMeet } from './tell.ts';
