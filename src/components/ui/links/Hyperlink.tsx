import { BaseComponent } from '../../base/BaseComponent';
import type { LinkMatch } from './findLinks';
import { LinkedText, type LinkedTextProps } from './LinkedText';
import { onAutolinkPress } from './onAutolinkPress';

/** User-written text, with its URLs, e-mail addresses and phone numbers as links. */
export class Hyperlink extends BaseComponent<Omit<LinkedTextProps, 'onLinkPress'>> {
  readonly onPress = (url: string, match: LinkMatch) => onAutolinkPress(url, match, this.stores.services);

  override render() {
    return <LinkedText type="body" {...this.props} onLinkPress={this.onPress} />;
  }
}
