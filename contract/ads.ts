export const AdType = {
  DetailCarousel: 'detail_carousel',
  DetailCarouselImage: 'detail_carousel_image',
  Banner: 'banner',
  Thumbnail: 'thumbnail',
} as const;
export type AdType = (typeof AdType)[keyof typeof AdType];
