/** The data of a push notification. All values are strings. */
export interface PushPayload {
  zm_title?: string;
  zm_body?: string;
  /** "meet.57", "group.4", "channels." or "competition." and an id. Matched by whole segments. */
  zm_context?: string;
  badge?: string;
  /** The id of the corresponding in-app notification. */
  id?: string;
  /** Routes to open, separated by ";". */
  uri?: string;
  /** Part of a route. The notification is suppressed while a matching route is open. */
  uri_reference?: string;
  task?: 'load_channel' | 'sync_unread';
  channel_id?: string;
}
