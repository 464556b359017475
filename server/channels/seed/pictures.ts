import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  ChannelAttachmentType,
  GIPHY_PREFIX,
  MediaContext,
  type ChannelAttachmentRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { root } from '../../core/settings.ts';
import { media, painter } from '../../media/index.ts';
import type { Person } from '../../world/World.ts';

/** A photo of a court in the evening. */
const drawCourt = painter('evening court', (ground) => {
  const lamps = [130, 590].map(
    (x) =>
      `<path d="M${x - 4} 90h8v330h-8z" fill="#27313d"/><rect x="${x - 42}" y="66" width="84" height="30" rx="6" fill="#fff6d6"/><path d="M${x - 42} 96h84l120 330H${x - 162}z" fill="#fff6d6" opacity=".13"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="960" height="720" viewBox="0 0 720 540">
    <defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#1b2a4a"/><stop offset=".7" stop-color="#c8553d"/><stop offset="1" stop-color="#f5a524"/></linearGradient></defs>
    <rect width="720" height="420" fill="url(#s)"/><path d="M0 330q90-50 180-16t190-20 180 22 170-14v120H0z" fill="#22303f"/>${lamps.join('')}
    <path d="M0 410h720v130H0z" fill="#3b4652"/><path d="M190 418h340l150 122H40z" fill="${ground}"/>
    <path d="M190 418h340l150 122M190 418L40 540M360 418v122M140 460h440" fill="none" stroke="#fff" stroke-width="4"/>
    <path d="M96 372h528v92H96z" fill="#fff" opacity=".22"/><path d="M92 366h536v10H92z" fill="#fff"/>
    <path d="M88 360h8v112h-8zM624 360h8v112h-8z" fill="#27313d"/></svg>`;
});

export function photoBy(person: Person, channelId: string): ChannelAttachmentRecord {
  const id = randomUUID();
  drawCourt(id, '#2f9e62');
  media.add({
    id,
    created_by: person.id,
    created_at: clock.now(),
    type: 'image/jpeg',
    size: null,
    context: MediaContext.Channel,
    context_id: channelId,
  });
  return { type_id: ChannelAttachmentType.Media, reference: id };
}

/** A GIF of a bouncing ball, embedded as a data URL so that the demo world needs no network. */
export function bouncingBall(): ChannelAttachmentRecord {
  const bytes = readFileSync(join(root, 'server', 'channels', 'seed', 'ball.gif'));
  const url = `data:image/gif;base64,${bytes.toString('base64')}`;
  const data = { id: 'ball', aspectRatio: 4 / 3, url };
  return { type_id: ChannelAttachmentType.ExternalGif, reference: `${GIPHY_PREFIX}ball`, data };
}
