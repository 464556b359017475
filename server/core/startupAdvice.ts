import { settings } from './settings.ts';
import { StartupError } from './StartupError.ts';

const OTHER_FILE = 'Set DB to a file in a folder that this user may write to.';
const NO_FILE = new Set(['EACCES', 'EEXIST', 'ENOTDIR', 'EPERM', 'EROFS']);
/** SQLite's codes for a file that it can't write or open, or that is no database. */
const NO_DATABASE = new Set([8, 14, 26]);
const DAMAGED = 11;
const DISK_FULL = 13;

/** What the operator can do about an error at start, in one line. Null for a fault of the server. */
export function startupAdvice(error: unknown): string | null {
  if (error instanceof StartupError) return error.message;
  const {
    code = '',
    errcode = 0,
    message,
    path,
    syscall,
  } = error as NodeJS.ErrnoException & { errcode?: number };
  const { db, host, port } = settings;
  if (code === 'EADDRINUSE')
    return `Port ${port} is in use. Stop the program that uses it, or set PORT to another number.`;
  if (syscall === 'listen' || syscall === 'getaddrinfo')
    return `The server can't listen on ${host}, port ${port} (${code}). Set HOST and PORT to others.`;
  // Thrown while Fastify reads the setting.
  if (/^invalid (IP address|range on address)/.test(message))
    return `Set TRUSTED_PROXIES to IP addresses such as 127.0.0.1 or 10.0.0.0/8 (${message}).`;
  if (errcode === DISK_FULL || code === 'ENOSPC')
    return `The disk with the database ${db} is full. Free some space.`;
  if ((errcode & 0xff) === DAMAGED)
    return `The database ${db} is damaged. Restore a backup (see server/README.md).`;
  if (NO_DATABASE.has(errcode & 0xff)) return `The database ${db} can't be opened: ${message}. ${OTHER_FILE}`;
  return path && NO_FILE.has(code) ? `${path} can't be written (${code}). ${OTHER_FILE}` : null;
}
