/*
 * Provides the common frame for pages that replace their content with a message: a back button
 * above a centred picture, heading and text. Wrappers such as PrivateScreen and LoadFailedPage
 * supply the picture and the words and pass their onBack through.
 */
import type { ReactNode } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { BackButton, Image, Text, TopSpace } from '~/components/ui';
import stores from '~/stores';

interface Props {
  picture: ImageSourcePropType;
  /**
   * Used for both width and height, before scaling.
   */
  pictureSize: number;
  title?: string;
  text?: string;
  /** Defaults to closing the top page. */
  onBack?: () => void;
  /**
   * Rendered below the text in the centred column, such as the retry button of LoadFailedPage.
   */
  children?: ReactNode;
}

/**
 * A default value also applies to an explicit undefined, so wrappers can forward an optional
 * onBack without checking it.
 */
const closeTop = () => void stores.services.navigation.pop();

/** A full-page message that explains why the content is unavailable. */
export const ClosedPage = ({ picture, pictureSize, title, text, onBack = closeTop, children }: Props) => (
  <View style={styles.page}>
    <TopSpace extraSpace={4} />
    <BackButton onPress={onBack} style={styles.back} />
    <View style={styles.middle}>
      <Image
        source={picture}
        resizeMode="contain"
        loadingDisabled
        style={{ width: scale(pictureSize), height: scale(pictureSize) }}
      />
      <Text type="section" size={18} align="center" role="heading" style={styles.title}>
        {title}
      </Text>
      <Text type="body" align="center" color={Colors.DARKGRAY}>
        {text}
      </Text>
      {children}
    </View>
  </View>
);

/**
 * The bottom padding lifts the centred column by half its amount, so 90 moves it up by 45 before
 * vertical scaling.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  back: { alignSelf: 'flex-start', marginLeft: scale(6) },
  middle: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(4),
    paddingHorizontal: scale(36),
    paddingBottom: verticalScale(90),
  },
  title: { marginTop: verticalScale(18) },
});
