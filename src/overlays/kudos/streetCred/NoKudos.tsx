/*
 * Fills a page or list without kudos with the ribbon picture and a title, which callers may
 * replace.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { EmptyState, Images, verticalScale } from '~/components/ui';

export const NoKudos = ({ title = i18n.s('StatsSection:no_kudos_yet') }: { title?: string }) => (
  <View style={styles.place}>
    <EmptyState picture={Images.ribbon()} pictureWidth={120} title={title} />
  </View>
);

const styles = StyleSheet.create({ place: { marginTop: verticalScale(48) } });
