/*
 * Supplies the notes and the fee for generated meets. Both functions choose by a running `turn`
 * instead of at random, so the same arguments give the same result and neighbouring meets differ.
 */
import { MeetFeeType } from '../../../contract/index.ts';
import { HO_CHI_MINH_CITY, LOS_ANGELES, Sports } from './gathering.ts';

const { badminton, basketball, football, pickleball, tennis, volleyball } = Sports;

const ENGLISH: Record<number, string[]> = {
  [pickleball]: [
    'Games to 11, and we switch partners after each one. I bring the balls and a spare paddle.',
    'Friendly pace, all levels. Put your paddle in the rack when you arrive.',
    'Ten minutes of dinking to warm up, then games. Parking is easier on the side street.',
  ],
  [tennis]: [
    'Short warm-up, then sets to six with no-ad scoring. I bring a new can of balls.',
    'The court is booked under my name. Please be there five minutes early.',
  ],
  [basketball]: [
    'Games to 15, winners stay on. Bring a light and a dark shirt.',
    'Call your own fouls and keep it friendly. We all have work tomorrow.',
  ],
  [volleyball]: [
    'We put the net up 15 minutes before, and help is welcome. Teams are mixed on the spot.',
    'If you can pass and serve, you will be fine. Bring plenty of water.',
  ],
};
/**
 * Used when the chosen language has no notes for a sport, such as football in English.
 */
const ANY_SPORT = ['All levels are welcome. Say hello in the chat if it is your first time.'];

const VIETNAMESE: Record<number, string[]> = {
  [badminton]: [
    'Đánh đôi xoay vòng, mỗi ván 21 điểm. Cầu có sẵn, nhớ mang giày đế cao su.',
    'Trình trung bình, vui là chính. Gửi xe ngay cổng, có trà đá miễn phí.',
    'Có mặt sớm 10 phút để khởi động. Bận thì báo sớm để nhường chỗ nhé.',
  ],
  [pickleball]: [
    'Mỗi ván 11 điểm, xong ván thì đổi cặp. Có vợt cho bạn mới mượn.',
    'Sân có mái che, mưa vẫn chơi. Bóng mình lo, nước mọi người tự mang.',
  ],
  [tennis]: ['Đánh đôi, mỗi set đổi cặp một lần. Mình mang bóng mới.'],
  [basketball]: ['Đội thắng ở lại sân. Mang theo một áo sáng, một áo tối.'],
  [football]: ['Cỏ nhân tạo, mang giày đinh dăm. Áo bib và nước có sẵn, thay nhau bắt gôn.'],
};

/** A host's notes, in Vietnamese if the meet's name is. */
export function notesFor(name: string, sport: number, turn: number): string {
  // A single character outside printable ASCII, such as "Đ", selects the Vietnamese notes. An
  // English name must therefore avoid accents and curly quotes.
  const notes = (/[^ -~]/.test(name) ? VIETNAMESE : ENGLISH)[sport] ?? ANY_SPORT;
  // The turn wraps around, so turn 5 of three notes gives the last one.
  return notes[turn % notes.length]!;
}

const FEES: Record<number, number[]> = { [HO_CHI_MINH_CITY]: [50_000, 70_000], [LOS_ANGELES]: [5, 8] };

/** In the two large towns, every second meet has a fee. */
export function feeFor(community: number, turn: number): object {
  // Even turns are free, and odd ones alternate between the town's two amounts: in Ho Chi Minh
  // City, turn 1 costs 50,000, turn 3 costs 70,000 and turn 5 costs 50,000 again. Other towns have
  // no entry and stay free.
  const fee_amount = turn % 2 ? FEES[community]?.[(turn >> 1) % 2] : undefined;
  // The empty object lets callers spread the result into a meet either way.
  return fee_amount ? { fee_type: MeetFeeType.PerPax, fee_amount } : {};
}
