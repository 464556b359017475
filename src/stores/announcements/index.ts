export { Announcement, AnnouncementData, AnnouncementDataKudo } from './Announcement';
export { AnnouncementsServices } from './AnnouncementsServices';
export { AnnouncementsState } from './AnnouncementsState';
