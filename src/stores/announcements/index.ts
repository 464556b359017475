export { AnnouncementsServices } from './AnnouncementsServices';
export { AnnouncementsState } from './AnnouncementsState';
