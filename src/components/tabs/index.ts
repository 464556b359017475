export { type OnVisit, PageTabs, type TabbedComponent } from './PageTabs';
export { TabPanes } from './TabPanes';
export { TabStrip } from './TabStrip';
