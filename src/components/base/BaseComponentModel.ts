import { Storage } from '~/common/storage';
import stores from '~/stores';

/** What a view keeps in a class of its own: its data, and how they load. It lives as long as the view. */
export abstract class BaseComponentModel {
  readonly stores = stores;
  readonly storage = Storage;
}
