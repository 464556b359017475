import type { PushPayload } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { afterCommit, collection, transaction, type Frozen } from '../data/db.ts';
import { users, type User } from '../data/users.ts';
import { shortText } from '../http/input.ts';
import { jobs } from '../jobs.ts';
import type { Mail } from './mail.ts';
import type { Outcome } from './pushProtocol.ts';
import type { Services } from './services.ts';

type Service = keyof Services;
type PushService = Exclude<Service, 'mail'>;

interface Phone {
  user_id: number;
  device_id: string;
  /** The part of the payload that differs from user to user. */
  own: PushPayload;
}

/** What is still to be sent. It is removed as soon as the other server has taken it. */
interface Delivery {
  id: number;
  service: Service;
  /** Later it would be old news. */
  until: number;
  failures: number;
  mail?: Mail;
  push?: PushPayload;
  phones?: readonly Phone[];
}

const HOUR = 3600;
const DAY = 24 * HOUR;
const FIRST_PAUSE = 10;
/** Phones of one delivery. They are served at once, so a crash repeats or delays no more than these. */
const AT_ONCE = 100;

/** Both services take 4 KB. A letter has up to 3 bytes, and an iPhone gets these texts twice. */
const LONGEST_TITLE = 150;
const LONGEST_BODY = 350;

const deliveries = collection<Delivery>('deliveries', { numbered: true });

const attempt = jobs.define('delivery', (id: number) => {
  const service = deliveries.get(id)?.service;
  if (service) afterCommit(() => enqueue(service, id));
});
/** A delivery that was under way when the server stopped has no job any more. */
jobs.planAtStart(() => {
  for (const { id } of deliveries.where({})) attempt.book(id, clock.now());
});

let services: Services = {};
/** Each service sends one delivery at a time, so a mail doesn't wait for pushes. */
const queues = new Map<Service, Promise<void>>();
/** The last fault of each service, which is logged only once. */
const reported = new Map<Service, string>();

export function startDelivery(opened: Services): void {
  services = opened;
  reported.clear();
}

/** Waits for what is under way, so that a restart neither loses nor repeats it. The rest waits for the next start. */
export async function stopDelivery(): Promise<void> {
  const opened = Object.values(services);
  services = {};
  await Promise.all(queues.values());
  queues.clear();
  for (const service of opened) service?.close();
}

function add(delivery: Omit<Delivery, 'id' | 'failures'>): void {
  attempt.book(deliveries.add({ ...delivery, failures: 0 }).id, clock.now());
}

export function deliverMail(mail: Mail, until = clock.now() + DAY): void {
  if (services.mail) add({ service: 'mail', until, mail });
}

/** Null for a browser, which gets its pushes over a stream. Some Android phones report the name of their build. */
function serviceOf({ device_type, notification_token }: User['devices'][number]): PushService | null {
  if (!notification_token || /^web\b/i.test(device_type ?? '')) return null;
  return /^(ios|ipados)\b/i.test(device_type ?? '') ? 'apple' : 'firebase';
}

/** `people` has the part of the payload that only that user gets. */
export function deliverPush(
  content: PushPayload,
  people: readonly { user_id: number; own: PushPayload }[],
): void {
  const phones: Record<PushService, Phone[]> = { firebase: [], apple: [] };
  for (const { user_id, own } of people)
    for (const device of users.get(user_id)!.devices) {
      const service = serviceOf(device);
      if (service && services[service]) phones[service].push({ user_id, device_id: device.device_id, own });
    }
  const zm_title = shortText(content.zm_title, LONGEST_TITLE) ?? '';
  const zm_body = shortText(content.zm_body, LONGEST_BODY) ?? '';
  const push = { ...content, zm_title, zm_body };
  const until = clock.now() + HOUR;
  for (const service of ['firebase', 'apple'] as const)
    for (let i = 0; i < phones[service].length; i += AT_ONCE)
      add({ service, until, push, phones: phones[service].slice(i, i + AT_ONCE) });
}

function enqueue(service: Service, id: number): void {
  const turn = (queues.get(service) ?? Promise.resolve()).then(() => deliver(service, id));
  // Such as a full disk. The delivery is tried again at the next start.
  queues.set(
    service,
    turn.catch((error) => console.error('A delivery failed.', error)),
  );
}

async function deliver(service: Service, id: number): Promise<void> {
  const delivery = services[service] && deliveries.get(id);
  if (!delivery) return;
  const { failures, mail, until } = delivery;
  if (until < clock.now()) return drop(delivery, 'too old');
  const { kind, reason, phones } = mail
    ? { ...(await services.mail!.send(mail, `${id}.${until}`)), phones: undefined }
    : await sendPushes(delivery);
  if (kind === 'sent') {
    reported.delete(service);
    return deliveries.remove(id);
  }
  const next = clock.now() + Math.min(FIRST_PAUSE * 4 ** failures, HOUR);
  if (kind === 'refused' || next > until) return drop(delivery, reason);
  report(service, `fails and is tried again: ${reason}`);
  transaction(() => {
    deliveries.patch(id, { failures: failures + 1, phones });
    attempt.book(id, next);
  });
}

/** `phones` in the result are those that are still to be reached. */
async function sendPushes({ service, push, phones = [] }: Frozen<Delivery>) {
  const { send } = services[service as PushService]!;
  const left: Phone[] = [];
  const result: Outcome = { kind: 'sent', reason: '' };
  await Promise.all(
    phones.map(async (phone) => {
      const { user_id, device_id, own } = phone;
      const device = users.get(user_id)?.devices.find((each) => each.device_id === device_id);
      // Signed out in the meantime.
      if (!device?.notification_token) return;
      const { kind, reason } = await send(device.notification_token, { ...push, ...own }).catch(
        (error: Error): Outcome => ({ kind: 'failed', reason: codeOf(error) }),
      );
      if (kind === 'gone') forgetToken(user_id, device.notification_token);
      if (kind === 'failed') left.push(phone);
      if (kind === 'failed' || (kind === 'refused' && !left.length)) Object.assign(result, { kind, reason });
    }),
  );
  return { ...result, phones: left };
}

/** A request over a connection that failed has the connection's error as its cause. */
function codeOf(error: NodeJS.ErrnoException): string {
  const { code = error.code } = (error.cause ?? {}) as NodeJS.ErrnoException;
  return code ?? error.message;
}

function forgetToken(userId: number, token: string): void {
  users.edit(userId, ({ devices }) => {
    for (const device of devices) if (device.notification_token === token) device.notification_token = null;
  });
}

function drop({ id, mail, service }: Frozen<Delivery>, reason: string): void {
  deliveries.remove(id);
  report(service, `gave up ${mail ? 'an email' : 'a push'}: ${reason}`);
}

function report(service: Service, fault: string): void {
  if (reported.get(service) !== fault) console.error(`Delivery by ${service} ${fault}`);
  reported.set(service, fault);
}
