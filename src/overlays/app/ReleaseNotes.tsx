/*
 * Loads the text about the new version from the server and shows it between a coloured heading and
 * a button that opens the store page. A loader fills the place of the text until the request
 * answers. The parts come back as a fragment, so they become direct children of the caller's
 * container, which decides how they share the height.
 */
import { ServerVariable } from 'contract';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { FormattedTextView } from '~/components/content/FormattedTextView';
import { Button, Image, Images, Text } from '~/components/ui';
import { openStorePage } from '~/platform/store-page';
import stores from '~/stores';

/**
 * Both styles are applied after the built-in ones, so a caller can override single values such as
 * the padding.
 */
interface Props {
  headerStyle?: StyleProp<ViewStyle>;
  footerStyle?: StyleProp<ViewStyle>;
}

/** The release notes and the update button. Used by both the optional and the forced upgrade page. */
export const ReleaseNotes = observer(({ headerStyle, footerStyle }: Props) => {
  // The state holds the element to draw, not the text: first the loader, then the formatted notes
  // or null.
  const [notes, setNotes] = useState<ReactNode>(
    <Image source={Images.loader()} loadingDisabled containStyles={styles.loader} />,
  );
  // The empty dependency list makes this one request per mount.
  useEffect(() => {
    void stores.services.app
      .getVariables(['VERSION_NOTES'] satisfies ServerVariable[])
      .then(({ isSuccess, body }) => {
        // A failed request and an empty text end alike: the loader goes and nothing takes its
        // place, while the update button stays usable.
        const text: string | undefined = isSuccess ? body?.VERSION_NOTES : undefined;
        setNotes(text ? <FormattedTextView value={text} /> : null);
      });
  }, []);
  return (
    <>
      <ScrollView style={styles.notes}>
        <View style={[styles.header, headerStyle]}>
          <Text size={26} weight={900} role="heading" style={styles.title}>
            {i18n.s('UpgradeAppOverlay:title')}
          </Text>
          <Image source={Images.speaker()} loadingDisabled containStyles={styles.speaker} />
        </View>
        <View style={styles.content}>
          <Text type="section">
            {i18n.s('UpgradeAppOverlay:version', { version: stores.states.app.version })}
          </Text>
          {notes}
        </View>
      </ScrollView>
      <View style={[styles.footer, footerStyle]}>
        <Text type="note" italics align="center">
          {i18n.s('UpgradeAppOverlay:description')}
        </Text>
        <Button label={i18n.s('UpgradeAppOverlay:update')} onPress={() => void openStorePage()} />
      </View>
    </>
  );
});

/**
 * The notes do not grow but may shrink, so short notes keep the footer close and long ones scroll
 * instead of pushing the button out.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: scale(18),
    backgroundColor: Colors.YELLOW,
  },
  title: { flex: 1, letterSpacing: scale(-0.8) },
  speaker: { width: scale(96), height: scale(86) },
  notes: { flexGrow: 0, flexShrink: 1 },
  content: { gap: verticalScale(8), padding: scale(18) },
  loader: { width: scale(32), height: scale(32), alignSelf: 'center' },
  footer: { gap: verticalScale(10), padding: scale(18), paddingTop: verticalScale(12) },
});
