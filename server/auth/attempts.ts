import { attempts } from '../core/http/attempts.ts';

const WINDOW = 900;
/**
 * Failed sign-in limits: per IP address and account, and per IP address in total (against password spraying).
 */
const ofAccount = attempts(10, WINDOW);
const inAll = attempts(100, WINDOW);

const pair = (ip: string, email: string) => `${ip} ${email}`;

export function refuseTooMany(ip: string, email: string): void {
  ofAccount.check(pair(ip, email));
  inAll.check(ip);
}

export function countFailure(ip: string, email: string): void {
  ofAccount.count(pair(ip, email));
  inAll.count(ip);
}

/**
 * After a successful sign-in, undoes the attempt counted in advance, since many users may share an IP
 * address.
 */
export function forgetFailures(ip: string, email: string): void {
  ofAccount.forget(pair(ip, email));
  inAll.takeBack(ip);
}
