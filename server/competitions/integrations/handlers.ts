import {
  CompetitionMatchStatus,
  CompetitionMediaType,
  CompetitionParticipantStatus,
  isForfeited,
  PICKLEBALL_SPORT_ID,
  type Uuid,
} from '../../../contract/index.ts';
import { competitionFeed, competitionReaders, competitionsInFeedOf } from '../../content/index.ts';
import { links } from '../../core/data/links.ts';
import { ratedMatchOfCompetition } from '../../dupr/index.ts';
import { clubs, isClubAdmin } from '../../groups/index.ts';
import { isOfCompetition } from '../../meets/index.ts';
import { matchChanged, playersOfMatch, type PlayerOfMatch } from '../hooks.ts';
import { adminsOf, isAdminOf, isApproved, maySeeCompetition, participantOf } from '../people.ts';
import { userIdsOf } from '../matches/sides.ts';
import { COMPETITION, competitions, saveMatch, matches, matchOfSet, participantsOf } from '../stored.ts';
import { publishMatch } from '../live.ts';
import { maySeeSides } from '../records.ts';

// Implements the hooks that the feed, the rating service and meets declare for competitions.

competitionFeed.implement((id, viewer) => {
  const competition = competitions.get(id);
  if (!competition || !maySeeCompetition(viewer, competition)) return null;
  const own = participantOf(id, viewer.id);
  const cover = competition.media.find(({ type }) => type === CompetitionMediaType.PrimaryCover);
  return {
    name: competition.name,
    image_id: cover?.id ?? null,
    sport_id: competition.sport_id,
    privacy: competition.privacy,
    isAdmin: isAdminOf(competition, viewer),
    isApproved: own != null && isApproved(own),
  };
});

competitionReaders.implement((id, isForAdmins) =>
  userIdsOf(isForAdmins ? adminsOf(id) : participantsOf(id).filter(isApproved)),
);

competitionsInFeedOf.implement((userId) =>
  links
    .of<Uuid>(userId, COMPETITION, { status: CompetitionParticipantStatus.Approved })
    .map(({ object_id }) => object_id),
);

const ratedPlayer = ({ context_id, user_id }: PlayerOfMatch) => ({ participant_id: context_id, user_id });

ratedMatchOfCompetition.implement((id) => {
  const match = matches.get(id);
  const competition = match && competitions.get(match.competition_id)!;
  if (competition?.sport_id !== PICKLEBALL_SPORT_ID) return null;
  const [one, two] = playersOfMatch(id);
  return {
    id,
    sides: [one.map(ratedPlayer), two.map(ratedPlayer)],
    // A result can't change after its submission, and is sent only once.
    hasScores:
      match!.status === CompetitionMatchStatus.Completed &&
      !match!.is_removed &&
      // The points of a forfeited match don't count.
      !isForfeited(match!) &&
      match!.scores.some((set) => set.team1_score != null && set.team2_score != null),
    starts: competition.start_datetime,
    integrations: match!.integrations,
    isSeenBy: (viewer) => maySeeSides(viewer, competition),
    isOrganisedBy: (viewer) =>
      isAdminOf(competition, viewer) ||
      competition.references.some(({ reference_id }) => isClubAdmin(viewer, clubs.get(reference_id)!)),
    keep(integrations) {
      publishMatch('load_match', saveMatch({ ...matches.get(id)!, integrations }));
      matchChanged.emit(id, competition.id);
    },
  };
});

isOfCompetition.implement((id) => matches.get(id) != null || matchOfSet(id) != null);
