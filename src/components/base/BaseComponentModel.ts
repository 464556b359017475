import { Storage } from '~/common/storage';
import stores from '~/stores';

/** A view model: holds a view's data and loads it. It lives as long as the view. */
export abstract class BaseComponentModel {
  readonly stores = stores;
  readonly storage = Storage;
}
