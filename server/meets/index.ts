import './lists/clubPages.ts';

export { competitionsOfPerson, kudosReceivedIn, type ActivityQuery } from './lists/activities.ts';
export * from './hooks.ts';
export { statusCounts } from './lists/clubPages.ts';
export { createMeet, defaultName } from './editing/create.ts';
export { withSettings } from './editing/editor.ts';
export { changeMeet, unlinkMeet, writeMeet } from './changes.ts';
export { matches as meetMatches, matchesOf, matchOfSet, type Match } from './matches/stored.ts';
export { mayScore, maySeeSides } from './matches/rights.ts';
export { checkSeenPoints, rememberScorer } from './matches/seenPoints.ts';
export { competitionSets } from './matches/sets.ts';
export { competitionSheets } from './matches/sheets.ts';
export {
  askingIn,
  chatPeopleOf,
  entryOf,
  hasPlayed,
  hostsOf,
  isCollectorOf,
  isHostOf,
  maySeeMeet,
  opensByEntry,
  payeeOf,
  peopleOf,
  teamMembersOf,
} from './people.ts';
export { leaveMeets } from './leaving.ts';
export { changePeople, withoutPerson } from './participants/changePeople.ts';
export { isInClubOf } from './clubs.ts';
export { isCountedOn } from './rules/spots.ts';
export { makeHost } from './participants/writeEntry.ts';
export { announceChanges } from './notifications/invitations.ts';
export {
  aboutMeet,
  cancelledMeetNotice,
  essentialLeftNotice,
  leftMeetNotice,
  type AboutMeet,
} from './notifications/notices.ts';
export {
  notifyOfNewPeople,
  notifyOfPlayers,
  notifyOfScheduledMeet,
  notifyPayee,
} from './notifications/participants.ts';
export { changedParts, notifyOfNewPlans, notifyOfNewSeries } from './notifications/plans.ts';
export { newEntry } from './participants/newEntry.ts';
export { meetRecord, ownEntryRecord, publicFields } from './records.ts';
export { isIn, isOut } from './rules/spots.ts';
export { meetsRoutes } from './routes.ts';
export { consistent, formatOf, initialSettings, settingsIn, sharedSettings } from './editing/settings.ts';
export { MEET, meets, meetsOfClub, type Entry, type Meet, type StoredSettings } from './stored.ts';
export { publishMeet } from './live.ts';
