import { CompetitionPrivacy, CompetitionStatus } from 'contract';
import { observable } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { Button, CheckBox, Colors, Footer, scale, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { CompetitionDetailsInformationComponent } from '../detail/details/CompetitionDetailsInformationComponent';
import { CompetitionOverlay } from './CompetitionOverlay';
import { ColoredHeader } from './parts';

const GUIDELINES = [1, 2, 3, 4, 5, 6, 7, 8, 9];

export default class ConfirmPublishCompetitionOverlay extends CompetitionOverlay {
  override statusBarColor: string = Colors.BLUE;
  @observable private accessor isReviewedGuideLines = false;
  @observable private accessor isReviewedCompetition = false;
  /** Publish was pressed with a box unticked. */
  @observable private accessor hasError = false;
  private readonly scrollView = createRef<ComponentRef<typeof ScrollView>>();

  private readonly publish = new AsyncAction(async () => {
    if (!this.isReviewedGuideLines || !this.isReviewedCompetition) return this.showMissing();
    const { competition } = this.stores.services.competitions;
    const { isSuccess } = await competition.updateCompetitionStatus(
      CompetitionStatus.Open,
      this.competitionId,
    );
    if (isSuccess) await this.close();
  });

  private showMissing(): void {
    this.hasError = true;
    if (this.isReviewedGuideLines) this.scrollView.current?.scrollToEnd();
    else this.scrollView.current?.scrollTo({ y: 0 });
  }

  private readonly onToggleReviewGuideLines = () => {
    if (!this.isReviewedGuideLines) this.scrollView.current?.scrollToEnd();
    this.isReviewedGuideLines = !this.isReviewedGuideLines;
  };

  protected renderPage(competition: Competition) {
    const isPublic = competition.privacy === CompetitionPrivacy.Public;
    const notification_copy = isPublic
      ? i18n.s('ConfirmPublishCompetitionOverlay:public_notification_copy')
      : '';
    return (
      <View style={styles.page}>
        <ColoredHeader
          title={i18n.s('ConfirmPublishCompetitionOverlay:title')}
          description={i18n.s('ConfirmPublishCompetitionOverlay:description', { notification_copy })}
          color={Colors.BLUE}
          onBack={this.close}
        />
        <ScrollView ref={this.scrollView} stickyHeaderIndices={[0, 2]}>
          <ReviewHeader
            title={i18n.s('ConfirmPublishCompetitionOverlay:review_guidelines')}
            label={i18n.s('ConfirmPublishCompetitionOverlay:i_agree')}
            isChecked={this.isReviewedGuideLines}
            isRequired={this.hasError}
            onToggle={this.onToggleReviewGuideLines}
          />
          <View style={styles.guidelines}>
            <Text size={14}>{i18n.s('ConfirmPublishCompetitionOverlay:review_guidelines_text')}</Text>
            {GUIDELINES.map((number) => (
              <View key={number} style={styles.guideline}>
                <Text type="body" color={Colors.BLUE} aria-hidden>
                  •
                </Text>
                <Text type="body" style={styles.grows}>
                  {i18n.s(`ConfirmPublishCompetitionOverlay:guide_lines_${number}`)}
                </Text>
              </View>
            ))}
          </View>
          <ReviewHeader
            title={i18n.s('ConfirmPublishCompetitionOverlay:review_competition')}
            label={i18n.s('ConfirmPublishCompetitionOverlay:reviewed')}
            isChecked={this.isReviewedCompetition}
            isRequired={this.hasError}
            onToggle={() => (this.isReviewedCompetition = !this.isReviewedCompetition)}
          />
          <CompetitionDetailsInformationComponent competition={competition} />
        </ScrollView>
        <Footer>
          <Button
            type={this.isReviewedGuideLines && this.isReviewedCompetition ? 'blue' : 'gray'}
            label={i18n.s('competitions:publish_competition')}
            {...this.publish.button()}
          />
        </Footer>
      </View>
    );
  }
}

interface ReviewHeaderProps {
  title: string;
  label: string;
  isChecked: boolean;
  /** Marks the header in red while it is unticked. */
  isRequired: boolean;
  onToggle: () => void;
}

function ReviewHeader({ title, label, isChecked, isRequired, onToggle }: ReviewHeaderProps) {
  const isMissing = isRequired && !isChecked;
  return (
    <View style={[styles.header, isMissing && styles.missing]}>
      <Text type="section" role="heading" style={styles.grows}>
        {title}
      </Text>
      <Text size={13} aria-hidden>
        {label}
      </Text>
      <CheckBox
        aria-label={label}
        aria-invalid={isMissing}
        selected={isChecked}
        action={onToggle}
        style={isMissing && styles.missingBox}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: scale(11),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
  missing: { backgroundColor: Colors.LIGHTRED },
  missingBox: { borderColor: Colors.RED },
  guidelines: { gap: scale(3), padding: scale(16) },
  guideline: { flexDirection: 'row', gap: scale(10) },
  grows: { flex: 1 },
});
