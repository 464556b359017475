import { type StyleProp, View, type ViewStyle } from 'react-native';
import { EmptyState, Images } from '~/components/ui';

/** The empty state of a list of posts or comments. */
export const CommonContentEmptyView = ({ text, style }: { text: string; style?: StyleProp<ViewStyle> }) => (
  <View style={style}>
    <EmptyState picture={Images.discussion()} title={text} />
  </View>
);
