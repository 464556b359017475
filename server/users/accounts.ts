import { randomUUID } from 'node:crypto';
import { generateMeetCode, UserStatus } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import { users, type User } from '../core/data/users.ts';
import { freeSlug, takeSlug } from '../core/data/slugs.ts';
import { sessionEnded } from '../core/auth/sessions.ts';
import { secureRandom } from '../core/auth/tokens.ts';
import { EMPTY_PROFILE } from './erasure.ts';
import { ALL_NOTIFICATIONS } from './rules.ts';

interface NewAccount {
  name: string;
  email: string;
  email_proven_at?: number | null;
  /** A hash from `hashPassword`. */
  password: string | null;
  locale: string;
  referred_by?: string | null;
}

export const accountOf = (email: string) => users.first({ email });

function freeReferralCode(): string {
  for (;;) {
    const referral_code = generateMeetCode(secureRandom);
    if (!users.first({ referral_code })) return referral_code;
  }
}

export function createAccount(account: NewAccount): User {
  const username = freeSlug(account.name, 'user');
  const user = users.add({
    email_proven_at: null,
    referred_by: null,
    ...account,
    public_id: randomUUID(),
    username,
    ...EMPTY_PROFILE,
    notifications: ALL_NOTIFICATIONS,
    last_seen: clock.now(),
    terms_accepted_at: 0,
    referral_code: freeReferralCode(),
    status: UserStatus.Active,
    created_at: clock.now(),
  });
  takeSlug(username, 'user', user.id, 'username_taken');
  return user;
}

/** Of one user. The latest stay. */
const MOST_DEVICES = 20;

/** A device receives pushes only for the user who last signed in on it. */
export function registerDevice(
  userId: number,
  device: {
    device_id: string;
    device_type: string | null;
    notification_token?: string | null;
    app_ver: string | null;
    session: string;
  },
): void {
  for (const other of links.people('device', device.device_id))
    if (other !== userId) forgetDevice(other, device.device_id);
  const user = users.get(userId)!;
  const before = user.devices.find(({ device_id }) => device_id === device.device_id);
  const notification_token = device.notification_token ?? before?.notification_token ?? null;
  users.patch(userId, {
    devices: [...user.devices.filter((held) => held !== before), { ...device, notification_token }],
  });
  links.set(userId, 'device', device.device_id, 1, clock.now());
  for (const old of users.get(userId)!.devices.slice(0, -MOST_DEVICES)) forgetDevice(userId, old.device_id);
}

export function forgetDevice(userId: number, deviceId: string): void {
  const user = users.get(userId);
  if (user) users.patch(userId, { devices: user.devices.filter((device) => device.device_id !== deviceId) });
  links.drop(userId, 'device', deviceId);
}

sessionEnded.on((session, userId) => {
  for (const device of users.get(userId)?.devices ?? [])
    if (device.session === session) forgetDevice(userId, device.device_id);
});
