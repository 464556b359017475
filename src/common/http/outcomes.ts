import { APIResponse, CANCELLED, NO_REPLY } from './APIResponse';

// Outcomes of service calls that end without a request, so that callers always get a response to check.

const local = (status: number, isOutdated = false) =>
  new APIResponse<never>(null, status, null as never, isOutdated);

/** A success: things are already as the caller wants them. */
export const nothingToSend = () => local(204);

/** The object to read or change is not in the cache. */
export const notFound = () => local(404);

/** The user backed out, or the flow goes on in another page. Neither a success nor an error to show. */
export const cancelled = () => local(CANCELLED);

/** The request could not be sent. `isOutdated` if that is because the user has signed out. */
export const noReply = ({ isOutdated = false } = {}) => local(NO_REPLY, isOutdated);
