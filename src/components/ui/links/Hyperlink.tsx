import { BaseComponent } from '../../base/BaseComponent';
import { BaseStyles } from '../BaseStyles';
import type { LinkMatch, LinkRule } from './findLinks';
import { LinkedText, type LinkedTextProps } from './LinkedText';
import { onAutolinkPress } from './onAutolinkPress';

/** Plain runs of digits that are long enough for a phone number. */
export const MinNumPhoneMatcher: LinkRule = {
  pattern: /(?<!\d)\d{6,14}(?!\d)/g,
  type: 'min-num-phone',
  getLinkUrl: ([digits]) => `tel:${digits}`,
  style: BaseStyles.colorBlue,
};

/** A text that people have written, with its addresses and phone numbers as links. */
export class Hyperlink extends BaseComponent<Omit<LinkedTextProps, 'onLinkPress'>> {
  override componentName = 'Hyperlink';

  readonly onPress = (url: string, match: LinkMatch) => onAutolinkPress(url, match, this.stores.services);

  override render() {
    return <LinkedText type="body" {...this.props} onLinkPress={this.onPress} />;
  }
}
