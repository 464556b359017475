/*
 * Fills the whole screen with the release notes and offers no control for closing. The shared
 * notes component does the loading and opens the store page; this page adds just the spacing at
 * the edges.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, safeTopSpace, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { ReleaseNotes } from './ReleaseNotes';

/** The forced upgrade page for unsupported versions. It cannot be closed. */
export default class UpgradeAppOverlay extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;

  override template() {
    return (
      <View style={styles.page}>
        <ReleaseNotes headerStyle={styles.header} footerStyle={styles.footer} />
      </View>
    );
  }
}

/**
 * Heading and footer touch the screen's edges here, so they add the safe space themselves. The
 * automatic margin keeps the footer at the bottom when the notes are short.
 */
const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'space-between', backgroundColor: Colors.WHITE },
  header: { paddingTop: safeTopSpace + verticalScale(24), paddingBottom: verticalScale(24) },
  footer: { marginTop: 'auto', paddingBottom: safeBottomSpace + verticalScale(4) },
});
