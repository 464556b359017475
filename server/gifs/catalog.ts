/**
 * Lists the GIFs that the server offers by itself and ties them to their paths. The entries are
 * written as compact rows, turned into objects once at load, and those objects serve both to build
 * a path and to recognise one.
 */
export interface LocalGif {
  id: string;
  title: string;
  aspectRatio: number;
  /** In English and Vietnamese. */
  keywords: string;
}

const WIDE = 4 / 3;

/**
 * The id becomes the file name, as 'goal' gives /gifs/goal.gif. Changing an id therefore means
 * renaming its file, and paths stored under the old id are no longer recognised.
 */
const ROWS: [id: string, title: string, aspectRatio: number, keywords: string][] = [
  ['high-five', 'High five', WIDE, 'good game team thanks đập tay đồng đội cảm ơn'],
  ['champion', 'Champion', WIDE, 'winner trophy cup victory vô địch cúp chiến thắng'],
  ['cheer', 'Cheer', WIDE, 'yay win happy party congratulations ăn mừng vui chúc mừng thắng'],
  ['smash', 'Smash', WIDE, 'badminton tennis racket serve cầu lông đập vợt'],
  ['rally', 'Rally', WIDE, 'pickleball dink paddle play đánh bóng vợt chơi'],
  ['goal', 'Goal', WIDE, 'soccer football kick bóng đá sút bàn thắng'],
  ['hoop', 'Hoop', WIDE, 'basketball shot swish bóng rổ ném'],
  ['running', 'Running', WIDE, 'late on my way hurry chạy trễ đang tới'],
  ['hello', 'Hello', 1, 'hi wave welcome bye xin chào tạm biệt'],
  ['applause', 'Applause', 1, 'clap bravo well done nice vỗ tay hay giỏi'],
  ['thinking', 'Thinking', 1, 'maybe hmm wait suy nghĩ để xem chờ'],
  ['stretching', 'Stretching', WIDE, 'warm up ready yoga khởi động sẵn sàng giãn cơ'],
];

/** The GIFs in `files/`, offered when no external GIF service is configured. */
export const LOCAL_GIFS: readonly LocalGif[] = ROWS.map(([id, title, aspectRatio, keywords]) => ({
  id,
  title,
  aspectRatio,
  keywords,
}));

/** Relative to the API, because clients may reach this server at different addresses. */
export const gifPath = ({ id }: LocalGif) => `/gifs/${id}.gif`;

/**
 * Needs an exact match: /gifs/goal.gif passes, but the same path with a host or query string does
 * not.
 */
export const isLocalGifPath = (path: string) => LOCAL_GIFS.some((gif) => gifPath(gif) === path);
