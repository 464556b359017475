/** Data of a push notice. All values are texts. */
export interface PushPayload {
  zm_title?: string;
  zm_body?: string;
  /** "meet.57", "group.4", "channels." or "competition." and an id. Matched by whole segments. */
  zm_context?: string;
  badge?: string;
  /** The notification that the notice stands for. */
  id?: string;
  /** Routes to open, joined with ";". */
  uri?: string;
  /** Part of a route; while that is open, the notice is not shown. */
  uri_reference?: string;
  task?: 'load_channel' | 'sync_unread';
  channel_id?: string;
}
