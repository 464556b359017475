/** The actions on a golfer's own booking. */
export const MeetDetailModalTypes = {
  GolfCancelRequest: 'golf_cancel_request',
  GolfUpdateTeeTimeCaddy: 'golf_update_tee_time_caddy',
} as const;
export type MeetDetailModalTypes = (typeof MeetDetailModalTypes)[keyof typeof MeetDetailModalTypes];
