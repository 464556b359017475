/*
 * Puts the account page together: a fixed header above a scroll view with the profile, the sports
 * and the communities. The header gets the overlay's close as its way back. The sections get no
 * props and read the stores themselves, so none of their data passes through here.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { AccountCommunities } from './AccountCommunities';
import { AccountHeader } from './AccountHeader';
import { AccountInfo } from './AccountInfo';
import { AccountSports } from './AccountSports';

/** The signed-in user's account page. It reflects changes made on other pages. */
export default class AccountScreen extends BaseOverlay {
  /**
   * The same yellow as the header's background, so that the two look like one surface.
   */
  override statusBarColor = Colors.YELLOW;

  override template() {
    return (
      <View style={styles.page}>
        <AccountHeader onBack={this.close} />
        <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
          <AccountInfo />
          <AccountSports />
          <AccountCommunities />
        </ScrollView>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  scroll: { flex: 1 },
  content: { paddingBottom: scale(40) },
});
