import { type ComponentProps, type ComponentType, useState } from 'react';
import {
  TextInput as PlatformInput,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
} from 'react-native';
import { LARGEST_TEXT } from '~/common/scaling';
import { Colors } from '~/components/ui';

type InputProps = Omit<ComponentProps<typeof PlatformInput>, 'ref' | 'style'>;

interface Props extends InputProps {
  value: string;
  maxHeight?: number;
  /** Font and padding. */
  style: StyleProp<TextStyle>;
  Input?: ComponentType<any>;
}

/** A multi-line field as high as its text. Browsers don't size one by themselves, so a hidden copy is measured. */
export function GrowingInput({ Input = PlatformInput, maxHeight = Infinity, style, ...input }: Props) {
  const [height, setHeight] = useState(0);
  return (
    <View style={styles.clip}>
      <Text
        aria-hidden
        maxFontSizeMultiplier={LARGEST_TEXT}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[style, styles.copy]}
      >
        {`${input.value}\u200B`}
      </Text>
      <Input
        multiline
        maxFontSizeMultiplier={LARGEST_TEXT}
        aria-label={input.placeholder}
        placeholderTextColor={Colors.MEDIUMGRAY}
        {...input}
        style={[style, styles.input, height > 0 && { height: Math.min(height, maxHeight) }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  copy: { position: 'absolute', left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  input: { color: Colors.BLACK, textAlignVertical: 'top' },
});
