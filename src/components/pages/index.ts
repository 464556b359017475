export { LoadFailedPage } from './LoadFailedPage';
export { PopupCard } from './PopupCard';
export { PrivateScreen } from './PrivateScreen';
export { UnavailablePageSharedComponent } from './UnavailablePageSharedComponent';
