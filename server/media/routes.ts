import { isUuid, MediaContext } from '../../contract/index.ts';
import { orNull } from '../core/http/input.ts';
import type { Call } from '../core/http/call.ts';
import { sql, table } from '../core/data/db.ts';
import { countBytes } from '../core/http/dailyLimits.ts';
import { forbidden, invalid, notFound } from '../core/http/errors.ts';
import { storedPicture, storePicture, threeSizes } from '../core/pictures.ts';
import { later, picture } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { apiRoot } from '../core/http/site.ts';
import { clock } from '../core/clock.ts';
import { sameText, signature } from '../core/auth/tokens.ts';
import { draw, isDrawn } from './drawn.ts';
import { media, mediaItem } from './records.ts';

/** The uploader of each picture that has no media record yet. */
table(
  'CREATE TABLE IF NOT EXISTS uploads (id TEXT PRIMARY KEY, user_id INTEGER NOT NULL, size INTEGER NOT NULL) WITHOUT ROWID',
);

const TEN_MINUTES = 600;
const LARGEST = 20 * 1024 * 1024;

const uploadOf = (id: string) =>
  sql('SELECT user_id, size FROM uploads WHERE id = ?').get(id) as
    | { user_id: number; size: number }
    | undefined;

/** Requires an id that is unused, or that belongs to one of this user's uploads. */
function ownId(call: Call, id: string): string {
  if (!isUuid(id)) throw invalid();
  const owner = uploadOf(id)?.user_id ?? media.get(id)?.created_by;
  if (owner != null ? owner !== call.viewer.id : storedPicture(id, 'sm') != null || isDrawn(id))
    throw forbidden();
  return id;
}

const ticket = (id: string, user: string, until: string) =>
  signature(`upload ${id} ${user} ${until} ${LARGEST}`);

async function receivePicture(call: Call) {
  const id = call.param('id');
  const { by = '', until = '', signature: sent = '' } = call.request.query as Record<string, string>;
  if (!sameText(sent, ticket(id, by, until)) || Number(until) < clock.now()) throw forbidden();
  const bytes = call.request.body;
  if (!Buffer.isBuffer(bytes)) throw invalid('not_a_picture');
  return { id, by: Number(by), size: bytes.length, sizes: await threeSizes(bytes) };
}

export function mediaRoutes(on: Routes): void {
  on.get('/media/:id/upload_url', (call) => {
    const id = ownId(call, call.param('id'));
    const [by, until] = [String(call.viewer.id), String(clock.now() + TEN_MINUTES)];
    const query = new URLSearchParams({ by, until, signature: ticket(id, by, until) });
    return `${apiRoot()}/media/${id}/bytes?${query}`;
  });

  on.upload.put('/media/:id/bytes', receivePicture, (_call, { id, by, size, sizes }) => {
    countBytes(
      by,
      sizes.reduce((sum, { bytes }) => sum + bytes.length, 0),
    );
    storePicture(id, sizes);
    sql('INSERT OR REPLACE INTO uploads VALUES (?, ?, ?)').run(id, by, size);
  });

  on.post('/media', (call) => {
    const { input, viewer } = call;
    const id = ownId(call, input.text('id') ?? '');
    const upload = uploadOf(id);
    if (!upload) throw invalid('nothing_uploaded');
    if (!media.get(id))
      media.add({
        id,
        created_by: viewer.id,
        created_at: clock.now(),
        type: input.key('type'),
        size: upload.size,
        context: orNull(MediaContext, input.text('context')),
        context_id: input.key('context_id'),
      });
    return mediaItem(id);
  });

  on.get('/media/:id', (call) => {
    const item = mediaItem(call.param('id'));
    if (!item) throw notFound();
    return item;
  });

  // Unauthenticated, since image views send no token. The unguessable id is the secret.
  on.open.get('/media/:id/content_url', (call) => {
    const size = (['sm', 'md', 'lg'] as const).find((key) => call.input.has(key)) ?? 'lg';
    const id = call.param('id');
    const stored = storedPicture(id, size);
    return stored ? asReply(stored) : later(async () => asReply(await draw(id, size)));
  });
}

function asReply(found: { bytes: Uint8Array; type: string } | null) {
  if (!found) throw notFound();
  return picture(found.bytes, found.type);
}
