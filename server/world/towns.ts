/*
 * Describes the towns of the demo world and draws unused names for their people. Each town gets
 * its name lists by spreading a constant, and `freeName` splits those lists and combines one given
 * name with family names until the result isn't in `taken`. It doesn't record the name it returns,
 * so the caller must add it to `taken` before asking again.
 */
import type { Random } from './random.ts';

export interface Town {
  /**
   * The community's id. `fullName` compares it with 20 to choose the order of the names.
   */
  community: number;
  people: number;
  /** Which set of avatars its people get. */
  faces: 'east' | 'any';
  /** The sports played most, by id. */
  sports: number[];
  /**
   * Comma-separated with no spaces around the commas, because `freeName` splits without trimming.
   * A space inside a name, as in 'Khánh Linh', is kept.
   */
  given: Record<'F' | 'M', string>;
  family: string;
}

const VIETNAMESE = {
  given: {
    F: 'Thảo,Ngọc,Trang,Mai,Hương,Lan,Thu,Vy,Quỳnh,Nhung,Yến,Châu,Diệp,Khánh Linh,Minh Anh,Bảo Ngọc,Phương,Uyên,Trâm,Hồng',
    M: 'Minh,Tuấn,Hùng,Đức,Dũng,Khoa,Long,Nam,Phúc,Quang,Sơn,Thành,Việt,Bảo,Huy,Đạt,Tân,Gia Huy,Hoàng,Kiên',
  },
  family: 'Nguyễn,Trần,Lê,Phạm,Hoàng,Huỳnh,Phan,Vũ,Võ,Đặng,Bùi,Đỗ,Hồ,Ngô,Dương,Lý',
};
/**
 * Shared by communities 4 and 13, so a change here affects both.
 */
const AMERICAN = {
  given: {
    F: 'Ava,Maya,Chloe,Naomi,Grace,Elena,Jasmine,Tara,Claire,Renee,Alicia,Brooke,Dana,Priya,Monica,Kelly,Zoe,Leah',
    M: 'Ethan,Lucas,Andre,Diego,Ryan,Caleb,Jordan,Miguel,Owen,Tyler,Kevin,Darius,Nate,Victor,Sam,Eli,Raj,Wes',
  },
  family:
    'Johnson,Garcia,Williams,Lopez,Brown,Kim,Davis,Martinez,Lee,Wilson,Nguyen,Anderson,Rivera,Patel,Clark,Morgan,Brooks,Chen',
};
const HAWAIIAN = {
  given: { F: 'Leilani,Kalea,Mei,Noelani,Hana,Tiana,Keiko', M: 'Kai,Keoni,Makoa,Kenji,Ikaika,Tyson,Nalu' },
  family: 'Kealoha,Nakamura,Kahale,Tanaka,Akana,Santos,Young,Kalama',
};
const CANADIAN = {
  given: {
    F: 'Amélie,Sarah,Harpreet,Emma,Nadia,Sophie,Mei-Ling',
    M: 'Liam,Arjun,Noah,Mathieu,Omid,Connor,Jin',
  },
  family: 'Tremblay,Singh,MacDonald,Wong,Campbell,Rossi,Haddad,Chan',
};
/**
 * Used by community 20, so its full names read like 'Tan Hui Min'.
 */
const SINGAPOREAN = {
  given: {
    F: 'Hui Min,Siti,Jia Yi,Priya,Xin Yi,Nurul,Rachel',
    M: 'Wei Jie,Hafiz,Jun Hao,Arun,Kai Wen,Faris,Marcus',
  },
  family: 'Tan,Lim,Lee,Ng,Ong,Rahman,Goh,Pillai',
};
const BRITISH = {
  given: { F: 'Olivia,Isla,Zara,Freya,Amara,Imogen,Poppy', M: 'Harry,George,Kwame,Callum,Imran,Oscar,Rhys' },
  family: 'Smith,Jones,Taylor,Khan,Evans,Okafor,Hughes,Patel',
};

/** Two fully populated towns, and five small ones so that switching community shows some content. */
export const TOWNS: Town[] = [
  { community: 1, people: 78, faces: 'east', sports: [1, 36, 1, 9, 2, 8], ...VIETNAMESE },
  { community: 4, people: 52, faces: 'any', sports: [36, 2, 36, 8, 6, 43], ...AMERICAN },
  { community: 13, people: 12, faces: 'any', sports: [36, 8, 2, 9], ...AMERICAN },
  { community: 10, people: 12, faces: 'any', sports: [6, 36, 56], ...HAWAIIAN },
  { community: 16, people: 12, faces: 'any', sports: [36, 21, 1], ...CANADIAN },
  { community: 20, people: 12, faces: 'east', sports: [1, 36, 9], ...SINGAPOREAN },
  { community: 38, people: 12, faces: 'any', sports: [9, 2, 3], ...BRITISH },
];

/** The family name comes first where that is the local convention. */
const fullName = (town: Town, given: string, family: string) =>
  town.community === 20 ? `${family} ${given}` : `${given} ${family}`;

/** An unused name. If the random one is taken, the following family names are tried. */
export function freeName(random: Random, town: Town, gender: 'F' | 'M', taken: readonly string[]): string {
  const given = random.pick(town.given[gender].split(','));
  const families = town.family.split(',');
  const first = random.below(families.length);
  // Tries each family name once, wrapping round at the end: with 8 names and `first` at 6, the
  // order is 6, 7, 0, 1 and so on to 5. The given name stays the same, so at least one family name
  // must still be free for it.
  return families
    .map((_, step) => fullName(town, given, families[(first + step) % families.length]!))
    .find((name) => !taken.includes(name))!;
}
