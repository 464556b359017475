import { View } from 'react-native';
import { verticalScale } from '~/common/scaling';
import { BaseComponent } from '../../base/BaseComponent';

interface Props {
  extraSpace?: number;
  color?: string;
}

/** A spacer for the status bar, unless a banner above the page already provides one. */
export class TopSpace extends BaseComponent<Props> {
  override template({ extraSpace = 0, color }: Props) {
    const { safeTopSpace } = this.stores.states.app.ui;
    return <View style={{ paddingTop: safeTopSpace + verticalScale(extraSpace), backgroundColor: color }} />;
  }
}
