/*
 * Fills the campaigns collection with sample partner ads for a seeded world. A table holds each
 * partner's look and its texts per language. One function expands those texts into assets, and the
 * seeding function stores one campaign per partner, giving the world a different past moment for
 * each.
 */
import { randomUUID } from 'node:crypto';
import { AdType, Language, type Id } from '../../contract/index.ts';
import type { World } from '../world/World.ts';
import { campaigns, type Campaign, type Poster } from './stored.ts';

const DAY = 86400;
/**
 * Community ids. The ads route shows a campaign only to viewers whose active community is in its
 * list.
 */
const [HO_CHI_MINH_CITY, LOS_ANGELES, NEW_YORK] = [1, 4, 13];

interface Words {
  locale: Language;
  /** The headline, then the remaining lines. */
  offer: readonly string[];
  /** The text of the card in lists. */
  card: string;
  /**
   * Goes on each asset in this language as its call to action, and is also the caption of the
   * detail carousel.
   */
  button: string;
  pages: readonly { name: string; lines: readonly string[] }[];
}

interface Partner {
  name: string;
  communities: Id[];
  /**
   * The lines are left out because they differ from asset to asset, while the icon and colours are
   * shared by the partner's posters.
   */
  look: Omit<Poster, 'lines'>;
  site: string;
  /** The banner opens the site instead of the campaign. */
  bannerOpensSite?: boolean;
  /**
   * One entry per language. The first also supplies the campaign's name, so the list must not be
   * empty.
   */
  said: readonly Words[];
}

const PARTNERS: readonly Partner[] = [
  {
    name: 'Saigon Racket House',
    communities: [HO_CHI_MINH_CITY],
    look: { icon: 'ico-tennis', ground: '#0A2078', ink: '#FEBC17' },
    site: 'https://example.com/racket-house',
    said: [
      {
        locale: Language.English,
        offer: ['Free grips', 'with every paddle this month'],
        card: 'Free restring with your first racket',
        button: 'See the shop',
        pages: [
          { name: 'Offer', lines: ['Free grips', 'with every paddle', 'this month'] },
          { name: 'Shop', lines: ['Try first', 'Borrow three rackets', 'for a week'] },
          { name: 'Map', lines: ['District 1', 'Open every day', 'from 9 to 21'] },
        ],
      },
      {
        locale: Language.Vietnamese,
        offer: ['Tặng cuốn cán', 'khi mua vợt trong tháng này'],
        card: 'Căng cước miễn phí cho cây vợt đầu tiên',
        button: 'Xem cửa hàng',
        pages: [
          { name: 'Ưu đãi', lines: ['Cuốn cán', 'tặng kèm mỗi cây vợt', 'trong tháng này'] },
          { name: 'Cửa hàng', lines: ['Thử trước', 'Mượn ba cây vợt', 'trong một tuần'] },
          { name: 'Bản đồ', lines: ['Quận 1', 'Mở cửa mỗi ngày', 'từ 9 đến 21 giờ'] },
        ],
      },
    ],
  },
  {
    name: 'Physio Plus',
    communities: [HO_CHI_MINH_CITY, LOS_ANGELES, NEW_YORK],
    look: { icon: 'ico-fitness', ground: '#0E6B4F', ink: '#D4FDE5' },
    site: 'https://example.com/physio-plus',
    said: [
      {
        locale: Language.English,
        offer: ['Tennis elbow?', 'Your first check is free'],
        card: 'First check of your elbow for free',
        button: 'Book a check',
        pages: [
          { name: 'Offer', lines: ['Free check', 'for elbows, knees', 'and shoulders'] },
          { name: 'Team', lines: ['We play too', 'Six therapists,', 'five sports'] },
        ],
      },
    ],
  },
  {
    name: 'Cà phê Sân Sau',
    communities: [HO_CHI_MINH_CITY],
    look: { icon: 'ico-heart', ground: '#7A3B12', ink: '#FFF3D3' },
    site: 'https://example.com/san-sau',
    bannerOpensSite: true,
    said: [
      {
        locale: Language.Vietnamese,
        offer: ['Đánh xong, uống gì?', 'Giảm 20% cho cả đội'],
        card: 'Giảm 20% cho cả đội sau buổi chơi',
        button: 'Xem thực đơn',
        pages: [
          { name: 'Ưu đãi', lines: ['Giảm 20%', 'cho cả đội', 'sau buổi chơi'] },
          { name: 'Quán', lines: ['Sân Sau', 'Mười bước chân', 'từ sân cầu lông'] },
        ],
      },
    ],
  },
];

function assetsOf({ look, site, bannerOpensSite, said }: Partner): Campaign['assets'] {
  // `more` is spread last so that it can replace the defaults for order, caption and cta_url. Ids
  // are random, so picture keys differ from one seeding to the next.
  const asset = (type: AdType, { locale, button }: Words, lines: readonly string[], more: object = {}) => ({
    id: randomUUID(),
    type,
    locale,
    order: 0,
    caption: null,
    cta_text: button,
    cta_url: null,
    poster: { ...look, lines },
    ...more,
  });
  // Each language yields a banner, a thumbnail, a detail carousel and one image per page. The
  // first partner has two languages with three pages each, which makes 2 × (3 + 3) = 12 assets.
  // Pages are numbered from 1, while the other assets keep order 0.
  return said.flatMap((words) => [
    asset(AdType.Banner, words, words.offer, { cta_url: bannerOpensSite ? site : null }),
    asset(AdType.Thumbnail, words, [], { caption: words.card }),
    asset(AdType.DetailCarousel, words, words.offer, { caption: words.button, cta_url: site }),
    ...words.pages.map(({ name, lines }, order) =>
      asset(AdType.DetailCarouselImage, words, lines, { caption: name, order: order + 1 }),
    ),
  ]);
}

/** Three local shops advertise: one in both languages, two in only one. */
export function seedAds(world: World): void {
  // The index staggers the partners: the first is added 30 days back and ends 60 days ahead, the
  // third 32 days back and 62 ahead. The start is 30 days back for each.
  for (const [index, partner] of PARTNERS.entries())
    world.at(world.now - (30 + index) * DAY, () =>
      campaigns.add({
        name: partner.said[0]!.offer.join(' '),
        vendor: { id: randomUUID(), name: partner.name },
        capture_url: null,
        community_ids: partner.communities,
        starts: world.now - 30 * DAY,
        ends: world.now + (60 + index) * DAY,
        assets: assetsOf(partner),
      }),
    );
}
