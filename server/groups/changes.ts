import { randomUUID } from 'node:crypto';
import {
  communitiesById,
  generateAccessToken,
  generateClubCode,
  GroupCreateMeetPermission,
  GroupGateType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  NotificationReferenceType,
  sportsById,
  MAX_LENGTH,
  type ClubIntegrationRecord,
} from '../../contract/index.ts';
import { checkedName, kept, orKept, shortText, type Input, type Readers } from '../core/http/input.ts';
import { clock } from '../core/clock.ts';
import { invalid } from '../core/http/errors.ts';
import { countCreation } from '../core/http/dailyLimits.ts';
import { links } from '../core/data/links.ts';
import { forgetNotices } from '../core/live/notify.ts';
import type { User } from '../core/data/users.ts';
import { removePicture, storePicture, type Picture } from '../core/pictures.ts';
import { dropSlug, freeSlug, takeSlug } from '../core/data/slugs.ts';
import { recentViewers, publish } from '../core/live/publish.ts';
import { secureRandom } from '../core/auth/tokens.ts';
import { CLUB, clubs, memberships, type Club, type ClubSettings } from './clubs.ts';
import { acceptRequests, setStatus, publishClub } from './memberships.ts';
import { clubDeleted, clubSaved } from './events.ts';
import { approvesByItself } from './rules.ts';

const READERS: Readers<ClubSettings> = {
  name: (input, key) => checkedName(input.text(key), MAX_LENGTH.clubName),
  description: (input, key) => checkedText(input.text(key)),
  slug: (input, key) => input.text(key) ?? undefined,
  community_id: kept('integer'),
  sport_id: kept('integer'),
  sport_level_id: (input, key) => input.integer(key),
  visibility: (input, key) => orKept(GroupVisibility, input.integer(key)),
  gate_type: (input, key) => orKept(GroupGateType, input.integer(key)),
  create_meet_permission: (input, key) => orKept(GroupCreateMeetPermission, input.integer(key)),
  enable_forum: kept('flag'),
  enable_chat: kept('flag'),
  enable_auto_approval: kept('flag'),
};

export const checkedText = (text: string | null): string | null => shortText(text, MAX_LENGTH.text);

type Settings = Pick<
  Club,
  'community_id' | 'sport_id' | 'sport_level_id' | 'visibility' | 'enable_auto_approval'
>;

/** Validates and normalises settings that depend on each other. */
function consistent<T extends Settings>(club: T): T {
  const sport = sportsById.get(club.sport_id);
  if (!sport || !communitiesById.has(club.community_id)) throw invalid();
  if (club.sport_level_id != null && !sport.levels.some(({ id }) => id === club.sport_level_id))
    throw invalid();
  // A private club never approves requests automatically.
  return club.visibility === GroupVisibility.Public ? club : { ...club, enable_auto_approval: false };
}

function freeCode(): string {
  for (;;) {
    const ref_code = generateClubCode(secureRandom);
    if (!clubs.first({ ref_code })) return ref_code;
  }
}

export function createClub(founder: User, type: GroupType, input: Input): Club {
  const settings = input.read(READERS);
  const { name, community_id, sport_id } = settings;
  if (name === undefined || community_id === undefined || sport_id === undefined) throw invalid();
  const slug = freeSlug(name, 'group');
  const now = clock.now();
  const club = clubs.add(
    consistent({
      type,
      description: null,
      image_id: null,
      sport_level_id: null,
      visibility: GroupVisibility.Public,
      gate_type: GroupGateType.AdminGated,
      create_meet_permission: GroupCreateMeetPermission.Admin,
      enable_forum: true,
      enable_chat: true,
      enable_auto_approval: true,
      payment_info: null,
      ...settings,
      name,
      community_id,
      sport_id,
      ref_code: freeCode(),
      slug,
      access_token: generateAccessToken(secureRandom),
      tags: [],
      media: [],
      integrations: [],
      created_at: now,
      updated_at: now,
    }),
  );
  countCreation(founder.id);
  takeSlug(slug, 'group', club.id, 'slug_taken');
  clubSaved.emit(club, null);
  setStatus(club, founder.id, GroupUserStatus.Admin, founder.id);
  return club;
}

export function saveSettings(club: Club, input: Input, by: User): Club {
  const sent = input.read(READERS);
  if (sent.slug !== undefined && sent.slug !== club.slug) takeSlug(sent.slug, 'group', club.id, 'slug_taken');
  // Changing the sport clears the level, because levels belong to a sport.
  const isOtherSport = sent.sport_id !== undefined && sent.sport_id !== club.sport_id;
  const level = isOtherSport && sent.sport_level_id === undefined ? { sport_level_id: null } : {};
  const saved = patchClub(club, consistent({ ...club, ...level, ...sent }));
  if (approvesByItself(saved) && !approvesByItself(club)) acceptRequests(saved, by);
  return saved;
}

export function patchClub(club: Club, fields: Partial<Omit<Club, 'id'>>): Club {
  const saved = clubs.patch(club.id, { ...fields, updated_at: clock.now() });
  clubSaved.emit(saved, club);
  publishClub(club.id);
  return saved;
}

export function savePicture(club: Club, sizes: readonly Picture[] | null): Club {
  // Each picture gets a new id, because clients cache picture URLs forever.
  const image_id = sizes && randomUUID();
  if (sizes && image_id) storePicture(image_id, sizes);
  if (club.image_id) removePicture(club.image_id);
  return patchClub(club, { image_id });
}

export const renewToken = (club: Club) =>
  patchClub(club, { access_token: generateAccessToken(secureRandom) });

/** Links the club to an external service, replacing any link of the same type. */
export function linkClub(club: Club, link: Omit<ClubIntegrationRecord, 'id' | 'created_at'>): Club {
  const others = club.integrations.filter(({ type }) => type !== link.type);
  const made = { ...link, id: randomUUID(), created_at: clock.now() } as Club['integrations'][number];
  return patchClub(club, { integrations: [...others, made] });
}

/** Records activity in the club, which moves it up in lists. */
export const touchClub = (clubId: number): void => void clubs.patch(clubId, { updated_at: clock.now() });

export function deleteClub(club: Club, by: User): void {
  const people = [...links.people(CLUB, club.id), ...recentViewers(CLUB, club.id)];
  clubDeleted.emit(club, by);
  for (const { id } of memberships.where({ group_id: club.id })) memberships.remove(id);
  links.forgetObject(CLUB, club.id);
  dropSlug('group', club.id);
  if (club.image_id) removePicture(club.image_id);
  clubs.remove(club.id);
  forgetNotices(NotificationReferenceType.Group, club.id);
  publish('delete_group', { group_id: club.id }, { users: people });
}
