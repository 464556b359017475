/** Input limits that a form and the server both check. Lengths are in characters. */
export const SHORTEST_PASSWORD = 6;
export const LONGEST_PASSWORD = 200;
/** A username or a club's handle. */
export const LONGEST_SLUG = 60;
/** Pools are named by the letters A to Z. */
export const MOST_POOLS = 26;
/** A player's count of one stat in one set. */
export const MOST_STAT_COUNT = 999;
/** Sets of a match, planned or added. */
export const MOST_SETS = 20;
/** A meet's planned number of players. */
export const MOST_PLAYERS = 1000;
export const PLAYERS_PER_TEE_TIME = 4;
export const MOST_REVIEW_TAGS = 3;
/** Only staff can delete a club with more members. */
export const MOST_MEMBERS_TO_DELETE = 50;
/** A meet can be promoted to its whole community only when it starts within this many seconds. */
export const COMMUNITY_PROMOTION_TIME = 36 * 3600;
/** Messages that one request may load. Whoever was away for weeks may have missed hundreds. */
export const LONGEST_MESSAGE_PAGE = 200;
export const MOST_COACH_PICTURES = 5;

/** The longest texts, in characters. Fields accept no more, and the server cuts off what exceeds them. */
export const MAX_LENGTH = {
  /** Of a user, tag, chat, meet, competition, team or match. */
  name: 100,
  clubName: 60,
  /** The name of a set or stage. */
  label: 50,
  courtName: 16,
  jersey: 20,
  teamDescription: 70,
  awardName: 70,
  awardDescription: 150,
  /** What users say about themselves in their profile. */
  bio: 70,
  /** What free agents tell the captains. */
  playerNotes: 200,
  postTitle: 300,
  /** The name or address of a location. */
  place: 300,
  paymentDetail: 300,
  pollAnswer: 500,
  /** A match's notes, or why a competition was cancelled. */
  message: 2000,
  /** A review or comment, a text of a coach's profile, or a club's description or payment details. */
  text: 5000,
  /** The notes of a meet or competition, its rules, or a chat message. */
  notes: 10_000,
} as const;

// The limits below keep one user from filling the lists and notifications of everybody else.

/** Clubs that host one meet or competition. */
export const MOST_HOSTING_CLUBS = 100;
/** Players who can be picked one by one for each side of a meet's match. Preset teams have no limit. */
export const MOST_PICKED_PLAYERS = 50;
/** Players listed on each side of a match in histories and on score sheets. */
export const MOST_NAMED_PLAYERS = 20;
/** Matches whose summaries one request may ask for. */
export const MOST_MATCH_SUMMARIES = 100;
/** Pictures in the album of a club, meet or competition. */
export const MOST_PICTURES = 3000;
/** Awards of a competition, which also show on the profiles of their winners. */
export const MOST_AWARDS = 100;
/** Payments that can be recorded for one participant of a meet. */
export const MOST_PAYMENTS = 10;
/** Tags of a club. */
export const MOST_TAGS = 100;
/** People in a group chat. */
export const MOST_CHAT_MEMBERS = 250;
/** Notifications that one user may cause for another within a day. Later ones are dropped. */
export const MOST_NOTIFICATIONS = 1000;
/** Unanswered invitations to a competition team. */
export const MOST_TEAM_INVITATIONS = 100;
