import { BannersCarousel } from './banners/BannersCarousel';
import type { HomeModel } from './HomeModel';
import { HomeQuickBar } from './HomeQuickBar';

/** The header content that scrolls away above the schedule. */
export const HomeCollapsible = ({ model }: { model: HomeModel }) => (
  <>
    <HomeQuickBar model={model} />
    <BannersCarousel model={model} />
  </>
);
