/*
 * Converts the user between three forms: the server's record, the fields that the app works with,
 * and the offline copy. `fromRecord` and `fromCopy` both build the model objects through `models`,
 * so coaches, relations and payment methods come out alike from either source. `toCopy` and
 * `fromCopy` are a pair: a change to how one writes a field needs the same change in the other.
 */
import { Language, type UserPermissions, type UserRecord, UserRole } from 'contract';
import type { Wire } from '../base';
import { Coach } from '../coaches/Coach';
import type { StoresStates } from '../StoresStates';
import { PaymentMethodInfo } from './PaymentMethodInfo';
import { nobody, type UserFields } from './UserFields';
import { UserRelation } from './UserRelation';

/** The user's offline copy: fields under their property names, models in wire format. */
export type UserCopy = Partial<
  Omit<UserFields, 'permissions' | 'coaches' | 'relations' | 'paymentMethods'> & {
    /**
     * Joined with commas, so a permission must not contain one.
     */
    permissions: string;
    coaches: Wire[];
    relations: Wire[];
    paymentMethods: Wire[];
  }
>;

/** "vi-VN" is Vietnamese. */
export const languageOf = (locale: string) => locale.split('-')[0] as Language;

/**
 * Fields that the server may leave out get a default here, so that the rest of the app need not
 * check for them: no bio becomes an empty text, no locale becomes English.
 */
export function fromRecord(states: StoresStates, user: UserRecord): Partial<UserFields> {
  const { name, bio, image_url, gender, age_group } = user.profile;
  return {
    userId: user.id,
    publicId: user.public_id,
    username: user.username,
    name,
    email: user.email,
    bio: bio ?? '',
    imageUrl: image_url,
    sportsLevelsIds: user.sports_levels_ids,
    sportPositionIds: user.sport_position_ids ?? [],
    communityIds: user.community_ids,
    gender,
    ageGroup: age_group,
    notifications: user.notifications,
    lastSeen: user.last_seen,
    termsAcceptedAt: user.terms_accepted_at ?? 0,
    referralCode: user.referral_code ?? '',
    locale: languageOf(user.locale ?? Language.English),
    activeCommunityId: user.active_community_id ?? null,
    role: user.role ?? UserRole.Member,
    permissions: user.permissions ?? [],
    stats: { recentSportIds: user.stats?.recent_sport_ids ?? [] },
    createdAt: user.created_at,
    ...models(states, user.coaches, user.relations, user.payment_methods),
  };
}

/**
 * The four fields that are stored in another form are taken out first, so that `plain` can be
 * spread over the defaults as it is. Splitting an empty text gives one empty entry, which the
 * filter removes.
 */
export function fromCopy(states: StoresStates, copy: UserCopy): UserFields {
  const { coaches, relations, paymentMethods, permissions, ...plain } = copy;
  return {
    // A copy written by an earlier version of the app may lack some fields.
    ...nobody(),
    ...plain,
    permissions: (permissions ?? '').split(',').filter(Boolean) as UserPermissions[],
    ...models(states, coaches, relations, paymentMethods),
  };
}

/**
 * The keys come from `nobody()`, so a new field is saved once it has a default there, and other
 * properties of the object passed in are left out.
 */
export function toCopy(user: UserFields): UserCopy {
  const fields = Object.keys(nobody()) as (keyof UserFields)[];
  return {
    ...Object.fromEntries(fields.map((field) => [field, user[field]])),
    permissions: user.permissions.join(','),
  };
}

/**
 * A missing list becomes an empty one.
 */
const models = (states: StoresStates, coaches?: Wire[], relations?: Wire[], paymentMethods?: Wire[]) => ({
  coaches: (coaches ?? []).map((coach) => new Coach(states, coach)),
  relations: (relations ?? []).map((relation) => new UserRelation(states, relation)),
  paymentMethods: (paymentMethods ?? []).map((method) => new PaymentMethodInfo(states, method)),
});
