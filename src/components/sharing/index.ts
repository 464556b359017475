export { FootNote, ZumaroAdminPrivilegeBanner } from './FootNote';
export { PrivateScreen } from './PrivateScreen';
export { UnansweredPage } from './UnansweredPage';
export { UnavailablePageSharedComponent } from './UnavailablePageSharedComponent';
