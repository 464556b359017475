/*
 * Draws a text input for the last part of a club's address, with the fixed start of the address
 * laid over its left edge. The caption reports its width on layout, and that width returns as left
 * padding of the input, so the typed text begins where the caption ends.
 */
import { LONGEST_SLUG } from 'contract';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Configuration } from '~/common/configuration';
import i18n from '~/common/i18n';
import { Colors, scale, Text, TextInput, verticalScale } from '~/components/ui';

interface Props {
  value: string;
  hasError: boolean;
  onChangeText: (text: string) => void;
}

/** The club's web address, of which only the last part can be edited. */
export function SlugField(input: Props) {
  // Zero until the first layout, so the padding starts at the bare inset and grows once the
  // caption has been measured.
  const [captionWidth, setCaptionWidth] = useState(0);
  return (
    <View style={styles.field}>
      <TextInput
        {...input}
        aria-label={i18n.s('GroupSettings:slug')}
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={LONGEST_SLUG}
        style={{ paddingLeft: CAPTION_INSET + captionWidth }}
      />
      <View style={styles.caption} onLayout={({ nativeEvent }) => setCaptionWidth(nativeEvent.layout.width)}>
        <Text size={14} weight={500} color={Colors.DARKGRAY} numberOfLines={1} ellipsizeMode="head">
          {`${new URL(Configuration.settings.WEB_BASE_URL).hostname}/clubs/@`}
        </Text>
      </View>
    </View>
  );
}

/**
 * Used for both the caption's offset and the input's padding. A caption 120 wide gives a padding
 * of scale(13) + 120; with two different insets the text would overlap the caption or leave a gap.
 */
const CAPTION_INSET = scale(13);

/**
 * Without pointerEvents 'none' the caption would catch taps meant for the input beneath it.
 */
const styles = StyleSheet.create({
  field: { justifyContent: 'center', marginBottom: verticalScale(14) },
  caption: { position: 'absolute', left: CAPTION_INSET, maxWidth: '60%', pointerEvents: 'none' },
});
