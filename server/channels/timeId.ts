import { randomBytes } from 'node:crypto';
import { timeUuids } from '../../contract/index.ts';

/** The id of a message that the server creates. Clients generate their own. */
export const timeId = timeUuids(randomBytes);
