import {
  type FeatureFlags,
  Language,
  type PlayerAgeGroup,
  type PlayerGender,
  type UserNotificationKey,
  type UserPermissions,
  UserRole,
} from 'contract';
import { extendObservable } from 'mobx';
import { BaseState } from '../base';
import type { Coach } from '../coaches/Coach';
import type { StoresStates } from '../StoresStates';
import type { PaymentMethodInfo } from './PaymentMethodInfo';
import type { UserRelation } from './UserRelation';

/** The signed-in user's fields, with their signed-out defaults. Lists are replaced, never mutated. */
export const nobody = () => ({
  userId: null as number | null,
  /**
   * Identifies the user in analytics. Only the server sets it, so null means that the record has never been
   * loaded.
   */
  publicId: null as string | null,
  username: null as string | null,
  name: '',
  email: '',
  bio: '',
  imageUrl: null as string | null,
  /** One for each sport. */
  sportsLevelsIds: [] as readonly number[],
  sportPositionIds: [] as readonly number[],
  communityIds: [] as readonly number[],
  gender: null as PlayerGender | null,
  ageGroup: null as PlayerAgeGroup | null,
  /** The enabled notification types. */
  notifications: [] as readonly UserNotificationKey[],
  lastSeen: 0,
  /** 0 until the terms are accepted. */
  termsAcceptedAt: 0,
  referralCode: '',
  locale: Language.English as Language,
  activeCommunityId: null as number | null,
  role: UserRole.Member as UserRole,
  coaches: [] as readonly Coach[],
  /** Favourites and blocks, in both directions. */
  relations: [] as readonly UserRelation[],
  paymentMethods: [] as readonly PaymentMethodInfo[],
  permissions: [] as readonly UserPermissions[],
  stats: { recentSportIds: [] as readonly number[] },
  featureFlags: [] as readonly FeatureFlags[],
  createdAt: 0,
});

export type UserFields = ReturnType<typeof nobody>;

class ObservableFields extends BaseState {
  constructor(states: StoresStates) {
    super(states);
    extendObservable(this, nobody(), undefined, { deep: false });
  }
}

/** A state with these fields, each observable. */
export const UserFieldsState = ObservableFields as new (states: StoresStates) => BaseState & UserFields;
