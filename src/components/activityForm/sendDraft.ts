import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { changedFields } from '~/common/utilities';

/** Saves a draft with some values filled in. After a failure the draft is as the user left it, or has changed it since. */
export async function sendDraft<Draft extends object, Response extends APIResponse>(
  draft: Draft,
  values: Partial<Draft>,
  send: () => Promise<Response>,
): Promise<Response> {
  const keys = Object.keys(values) as (keyof Draft)[];
  const current = () => Object.fromEntries(keys.map((key) => [key, draft[key]])) as Partial<Draft>;
  const before = current();
  runInAction(() => Object.assign(draft, values));
  const sent = current();
  const response = await send();
  if (!response.isSuccess)
    runInAction(() => Object.assign(draft, before, changedFields(current(), sent, Object.is)));
  return response;
}
