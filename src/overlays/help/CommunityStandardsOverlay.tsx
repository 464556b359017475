/*
 * Supplies SiteOverlay with the title key and path it needs.
 */
import { SiteOverlay } from './SiteOverlay';

export default class CommunityStandardsOverlay extends SiteOverlay {
  protected readonly titleKey = 'help:community_standards';
  protected readonly path = '/community-standards';
}
