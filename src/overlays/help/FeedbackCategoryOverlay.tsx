/*
 * Shows a fixed menu of feedback categories and opens the feedback route for the one that is
 * pressed. The category travels as the last segment of the path, and nothing else is passed along.
 */
import { FeedbackCategory } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { MenuRow, OverlayLargeHeader } from '~/components/ui';

/**
 * The array order is the order of the rows. Each value also serves as the list key and as part of
 * the translation key, so a new category needs a label under "feedback:".
 */
const CATEGORIES = [
  FeedbackCategory.Bug,
  FeedbackCategory.Objectionable,
  FeedbackCategory.RequestSport,
  FeedbackCategory.RequestCommunity,
  FeedbackCategory.RequestFeature,
  FeedbackCategory.ReportListingIssue,
  FeedbackCategory.ConvertListing,
  FeedbackCategory.Other,
];

/** Lists the feedback categories. Each opens the feedback form. */
export default class FeedbackCategoryOverlay extends BaseOverlay {
  override template() {
    const { navigation } = this.stores.services;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader title={i18n.s('feedback:send_feedback')} showBackButton onClose={this.close} />
        <ScrollView>
          {CATEGORIES.map((category) => (
            <MenuRow
              key={category}
              label={i18n.s(`feedback:${category}`)}
              onPress={() => navigation.post(`/overlays/help/send-feedback/${category}`)}
            />
          ))}
        </ScrollView>
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
