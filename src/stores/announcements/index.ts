export { Announcement } from './Announcement';
export { AnnouncementsServices } from './AnnouncementsServices';
export { AnnouncementsState } from './AnnouncementsState';
