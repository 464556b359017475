import { wasAbsent } from '../../contract/index.ts';
import {
  competitionMatches,
  competitionSaved,
  matchChanged as competitionMatchChanged,
  matchesOfCompetition,
  setsEmptied,
} from '../competitions/index.ts';
import { sql } from '../core/data/db.ts';
import { languageOf } from '../core/data/users.ts';
import {
  isIn,
  matchChanged,
  matchesOf,
  meetEvent,
  meetMatches,
  meetSaved,
  type Meet,
} from '../meets/index.ts';
import { profileRebuilt } from '../players/index.ts';
import { accountErased, FORMER_PLAYER } from '../users/index.ts';
import { recountMatch } from './counted.ts';
import { linesOf } from './ledger.ts';
import { playedMatches } from './played.ts';
import { forgetOtherSets, forgetStats } from './stats.ts';

// The ledger is updated in the same transaction as the match.

matchChanged.on((id) => {
  forgetOtherSets(id, meetMatches.get(id)?.scores.map((set) => set.id) ?? []);
  recountMatch(id);
});

competitionMatchChanged.on((id) => {
  forgetOtherSets(id, competitionMatches.get(id)?.scores.map((set) => set.id) ?? []);
  recountMatch(id);
});

setsEmptied.on(forgetStats);

/** The activity fields that are copied into its matches' ledger rows. */
type Activity = Pick<Meet, 'start_datetime' | 'community_id' | 'sport_id'>;
const hasMoved = (now: Activity, before: Activity) =>
  now.start_datetime !== before.start_datetime ||
  now.community_id !== before.community_id ||
  now.sport_id !== before.sport_id;

const peopleIn = (meet: Meet) =>
  meet.participants
    .map((entry) => [entry.id, entry.reference_type, entry.reference_id, isIn(entry), wasAbsent(entry.tags)])
    .join();

meetSaved.on((meet, before) => {
  if (before && (hasMoved(meet, before) || peopleIn(meet) !== peopleIn(before)))
    for (const { id } of matchesOf(meet.id)) recountMatch(id);
});

/** Results that were entered long before the meet count now. */
meetEvent.on((meet, event) => {
  if (event === 'meet.ended') for (const { id } of matchesOf(meet.id)) recountMatch(id);
});

competitionSaved.on((competition, before) => {
  if (before && hasMoved(competition, before))
    for (const { id } of matchesOfCompetition(competition.id)) recountMatch(id);
});

profileRebuilt.on((userId) => {
  for (const { about } of linesOf('match', userId)) recountMatch(String(about));
});

/** Their results stay, and name who played. */
accountErased.on((user) => {
  const found = sql(`SELECT id FROM played_matches WHERE instr(doc, '"user_id":' || ? || ',')`).all(
    String(user.id),
  );
  for (const { id } of found)
    playedMatches.edit(id as string, ({ sides }) => {
      for (const player of sides.flatMap(({ players }) => players))
        if (player.user_id === user.id) player.name = FORMER_PLAYER[languageOf(user)];
    });
});
