/*
 * Fetches variables from the server as strings, selected by `keys`.
 */
import { BaseAPI } from '../base';

export class AppAPI extends BaseAPI {
  getVariables(query: { keys: string }) {
    return this.gateway.send<Record<string, string>>('GET', '/variables', query);
  }
}
