import { SearchReferenceType, type SearchResultRecord } from '../../contract/index.ts';
import { orNull } from '../core/http/input.ts';
import type { Routes } from '../core/http/routes.ts';
import { find } from './find.ts';
import { KINDS } from './kinds.ts';

const MOST = 50;
/** The limit per type in a search across all types, so that one type can't crowd out the others. */
const LIMIT_PER_KIND = 8;

export function searchRoutes(on: Routes): void {
  on.get('/search', ({ input, viewer }) => {
    const type = orNull(SearchReferenceType, input.integer('type'));
    const community = input.integer('cid') ?? viewer.active_community_id;
    const wish = { text: input.text('q') ?? '', community, limit: type == null ? LIMIT_PER_KIND : MOST };
    const isElsewhere = (result: SearchResultRecord) => Number(result.community_id !== community);
    return KINDS.filter((kind) => type == null || kind.type === type)
      .flatMap((kind) => find(kind, viewer, wish))
      .toSorted((a, b) => isElsewhere(a) - isElsewhere(b))
      .slice(0, MOST);
  });
}
