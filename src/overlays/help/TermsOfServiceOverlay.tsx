/*
 * Shows the website's '/terms-of-service' page below a translated title, through SiteOverlay's
 * template.
 */
import { SiteOverlay } from './SiteOverlay';

export default class TermsOfServiceOverlay extends SiteOverlay {
  protected readonly titleKey = 'help:terms_of_service';
  protected readonly path = '/terms-of-service';
}
