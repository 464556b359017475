import {
  AwardRecipientType,
  communitiesById,
  PlayerAwardContextType,
  type Id,
  type TrophyRecord,
} from '../../contract/index.ts';
import { links } from '../core/data/links.ts';
import { users, type User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { awardingCompetition } from './hooks.ts';
import { AWARD, awards, holdersOf, type Award } from './stored.ts';

const { Community, Competition } = PlayerAwardContextType;

function contextOf({ competition_id, community_id }: Award) {
  if (competition_id != null) {
    const context_name = awardingCompetition(competition_id)?.name ?? '';
    return { context_type: Competition, context_id: competition_id, context_name };
  }
  const context_name = communitiesById.get(community_id!)!.name.split(',')[0]!;
  return { context_type: Community, context_id: community_id!, context_name };
}

/** A private competition's name and teams are for those who may open it. */
const isNamedFor = ({ competition_id }: Award, viewer?: User) =>
  !viewer || competition_id == null || awardingCompetition(competition_id)?.maySee(viewer) !== false;

function trophy(award: Award, userId: Id, viewer?: User): TrophyRecord {
  const user = users.get(userId)!;
  const holders = holdersOf(award);
  return {
    ...contextOf(award),
    sport_id: award.sport_id,
    award_id: award.id,
    award_type: award.type,
    award_name: award.name,
    award_image_key: award.image_key,
    awarded_at: award.awarded_at!,
    recipient_type: award.recipient_type ?? AwardRecipientType.User,
    recipient_name: holders?.recipient_name ?? user.name,
    recipient_image_url: holders ? holders.recipient_image_url : pictureAddress(user.image_id),
    reference_id: award.reference_id,
    reference2_id: award.reference2_id,
    ...(holders?.stat_line?.length && { stat_line: holders.stat_line }),
    ...(!isNamedFor(award, viewer) && { context_name: '', recipient_name: '', recipient_image_url: null }),
  };
}

/** A user's awards, latest first. */
export const trophies = (userId: Id, sportId?: Id, viewer?: User): TrophyRecord[] =>
  awards
    .all(links.of<string>(userId, AWARD, { order: '-time' }).map(({ object_id }) => object_id))
    .filter((award) => sportId == null || award.sport_id === sportId)
    .map((award) => trophy(award, userId, viewer));
