import {
  type FeatureFlags,
  Language,
  type PlayerAgeGroup,
  type PlayerGender,
  type UserNotificationKey,
  type UserPermissions,
  type UserRole,
  UserStatus,
} from '../../../contract/index.ts';
import { collection, type Frozen } from './db.ts';

interface Device {
  device_id: string;
  device_type: string | null;
  notification_token: string | null;
  /** The session that registered it. The device gets no pushes after that session has ended. */
  session: string;
  app_ver: string | null;
}

interface UserDocument {
  id: number;
  public_id: string;
  /** Lower case. */
  email: string;
  /** When a reset link or identity provider verified the address. Null until then. */
  email_proven_at: number | null;
  /** Null if the account only signs in through an identity provider. */
  password: string | null;
  username: string;
  name: string;
  bio: string | null;
  /** A stored picture. */
  image_id: string | null;
  gender: PlayerGender | null;
  age_group: PlayerAgeGroup | null;
  sport_level_ids: number[];
  sport_position_ids: number[];
  community_ids: number[];
  active_community_id: number | null;
  locale: string;
  /** The notification categories for which push is enabled. */
  notifications: UserNotificationKey[];
  devices: Device[];
  last_seen: number;
  terms_accepted_at: number;
  referral_code: string;
  referred_by: string | null;
  role: UserRole;
  permissions: UserPermissions[];
  feature_flags: FeatureFlags[];
  recent_sport_ids: number[];
  status: UserStatus;
  created_at: number;
}

/** Defined in core because sessions, permissions and notifications depend on it. */
export type User = Frozen<UserDocument>;

export const users = collection<UserDocument>('users', {
  numbered: true,
  hashed: true,
  indexes: ['email', 'last_seen', 'status', 'referral_code'],
});

export const languageOf = ({ locale }: Pick<User, 'locale'>): Language =>
  locale.startsWith('vi') ? 'vi' : 'en';

/** False for a blocked or deleted account, and for one marked for deletion. */
export const isActive = (userId: number): boolean => users.get(userId)?.status === UserStatus.Active;

const UNREACHABLE = '@no-email.invalid';

/** For an account whose owner has not told an address. The app asks for one that has "fb+" in its address. */
export const placeholderEmail = (externalId: string): string => `fb+${externalId}${UNREACHABLE}`;
export const isPlaceholder = (email: string): boolean => email.endsWith(UNREACHABLE);
