export { LoadFailedPage } from './LoadFailedPage';
export { ClosedPage } from './ClosedPage';
export { PopupCard } from './PopupCard';
export { PrivateScreen } from './PrivateScreen';
export { UnavailablePageSharedComponent } from './UnavailablePageSharedComponent';
