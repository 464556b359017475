import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';

/** Saves a draft with some values filled in. After a failure the draft is as the user left it. */
export async function sendDraft<Draft extends object, Response extends APIResponse>(
  draft: Draft,
  values: Partial<Draft>,
  send: () => Promise<Response>,
): Promise<Response> {
  const keys = Object.keys(values) as (keyof Draft)[];
  const before = Object.fromEntries(keys.map((key) => [key, draft[key]]));
  runInAction(() => Object.assign(draft, values));
  const response = await send();
  if (!response.isSuccess) runInAction(() => Object.assign(draft, before));
  return response;
}
