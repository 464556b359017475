/*
 * Shows the website's '/privacy' page below a translated title, through SiteOverlay's template.
 */
import { SiteOverlay } from './SiteOverlay';

export default class PrivacyPolicyOverlay extends SiteOverlay {
  protected readonly titleKey = 'help:privacy_policy';
  protected readonly path = '/privacy';
}
