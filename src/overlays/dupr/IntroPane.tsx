/*
 * Shows the opening page of the connect flow: a picture with the title laid over its blank top,
 * and the instructions with the connect button below. The text can be of any height, so it is
 * measured after layout and the picture is moved down by whatever exceeds the blank area. The pane
 * only reports taps; its parent decides what follows.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale, window } from '~/common/scaling';
import { Button, IconButton, Image, Images, Text, TopSpace } from '~/components/ui';

interface Props {
  onConnect: () => void;
  onClose: () => void;
}

/**
 * Height over width of the picture: 414 wide makes it 595.5 high.
 */
const HEIGHT_RATIO = 1191 / 828;
/** The blank area at the top of the picture. Text that is taller pushes the picture down. */
const TEXT_AREA = window.width * 0.58;

export function IntroPane({ onConnect, onClose }: Props) {
  // Zero until the first layout, which leaves the picture at the top. For a width of 400 the blank
  // area is 232: text of 260 moves the picture down by 28, and text of 200 does not move it.
  const [textHeight, setTextHeight] = useState(0);
  // The picture comes first, so the text is drawn over it, and the text's dark background covers
  // the part beneath.
  return (
    <View style={styles.page}>
      <View style={styles.scene}>
        <Image
          source={Images.duprConnectBg()}
          loadingDisabled
          aria-hidden
          resizeMode="contain"
          containStyles={[styles.picture, { top: Math.max(0, textHeight - TEXT_AREA) }]}
        />
        <View style={styles.intro} onLayout={({ nativeEvent }) => setTextHeight(nativeEvent.layout.height)}>
          <TopSpace color={Colors.TRANSPARENT} extraSpace={14} />
          <IconButton
            icon="ico-cancel"
            color={Colors.WHITE}
            label={i18n.s('common:close')}
            onPress={onClose}
            style={styles.cross}
          />
          <Text size={36} weight={800} color={Colors.WHITE} align="center" role="heading">
            Zumaro{' '}
            <Text size={24} weight={400} color={Colors.WHITE}>
              x
            </Text>{' '}
            DUPR
          </Text>
          <Text size={18} color={Colors.WHITE} align="center">
            {i18n.s('dupr:tagline')}
          </Text>
          <Text size={13} weight={500} color={Colors.WHITE} align="center" style={styles.trust}>
            {i18n.s('dupr:trust')}
          </Text>
        </View>
      </View>
      <View style={styles.foot}>
        <Text size={16} align="center" style={styles.instructions}>
          {i18n.s('dupr:instructions')}
        </Text>
        <Button label={i18n.s('dupr:connect')} onPress={onConnect} />
      </View>
    </View>
  );
}

/**
 * The picture is positioned absolutely and takes no room in the layout. `scene` fills what the
 * foot leaves and cuts off the part of the picture that reaches below it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  scene: { flex: 1, overflow: 'hidden' },
  intro: { backgroundColor: Colors.DARKBLUE },
  picture: {
    position: 'absolute',
    left: 0,
    width: window.width,
    height: window.width * HEIGHT_RATIO,
  },
  cross: { alignSelf: 'flex-end', marginRight: scale(6) },
  trust: { paddingHorizontal: scale(16) },
  foot: {
    gap: verticalScale(16),
    paddingTop: verticalScale(12),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(12),
    backgroundColor: Colors.WHITE,
  },
  instructions: { paddingHorizontal: scale(24) },
});
