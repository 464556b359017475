export { FootNote, ZumaroAdminPrivilegeBanner } from './FootNote';
export { PrivateScreen } from './PrivateScreen';
export { LoadFailedPage } from './LoadFailedPage';
export { UnavailablePageSharedComponent } from './UnavailablePageSharedComponent';
