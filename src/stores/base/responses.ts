import type { APIResponse } from '~/common/http';

/** A response with its parsed value. A failure has no `model`. */
export type WithModel<M, Body = unknown> = APIResponse<Body> & { model?: M };

/** A response with its parsed list. A failure has no `models`; an empty result has `[]`. */
export type WithModels<M, Body = unknown> = APIResponse<Body> & { models?: M[] };

/** Sets `model` on a successful response that has a body. */
export function attachModel<Body, M>(
  response: APIResponse<Body>,
  build: (body: NonNullable<Body>) => M | undefined,
): WithModel<M, Body> {
  if (!response.isSuccess || response.body == null) return response;
  return Object.assign(response, { model: build(response.body) });
}

/** Sets `models` on a successful response; without a body the list is empty. */
export function attachModels<Body, M>(
  response: APIResponse<Body>,
  build: (body: NonNullable<Body>) => M[],
): WithModels<M, Body> {
  if (!response.isSuccess) return response;
  return Object.assign(response, { models: response.body == null ? [] : build(response.body) });
}
