import { BannersCarousel } from './banners/BannersCarousel';
import type { HomeModel } from './HomeModel';
import { HomeQuickBar } from './HomeQuickBar';

/** What makes way for the schedule as soon as somebody reads on. */
export const HomeCollapsible = ({ model }: { model: HomeModel }) => (
  <>
    <HomeQuickBar model={model} />
    <BannersCarousel model={model} />
  </>
);
