import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { GifRecord } from '../../contract/index.ts';
import { folded } from '../core/data/slugs.ts';
import { picture } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { root } from '../core/settings.ts';
import { gifPath, LOCAL_GIFS, type LocalGif } from './catalog.ts';

const wordsOf = (text: string) => folded(text).split(/\s+/).filter(Boolean);

function matches({ title, keywords }: LocalGif, typed: readonly string[]): boolean {
  const known = wordsOf(`${title} ${keywords}`);
  return typed.every((start) => known.some((word) => word.startsWith(start)));
}

export function gifsRoutes(on: Routes): void {
  on.get('/gifs', ({ input }): GifRecord[] => {
    const typed = wordsOf(input.text('keyword') ?? '');
    const skip = Math.max(0, input.integer('skip') ?? 0);
    return LOCAL_GIFS.filter((gif) => matches(gif, typed))
      .slice(skip, skip + Math.max(0, input.integer('limit') ?? LOCAL_GIFS.length))
      .map((gif) => ({ id: gif.id, title: gif.title, url: gifPath(gif), aspect_ratio: gif.aspectRatio }));
  });

  // Image views send no token.
  for (const gif of LOCAL_GIFS)
    on.open.get(gifPath(gif), () =>
      picture(readFileSync(join(root, 'server', 'gifs', 'files', `${gif.id}.gif`)), 'image/gif'),
    );
}
