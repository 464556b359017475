/*
 * Renders the join form of a meet and passes the result to its caller, without sending a join
 * request itself. questionsOf works out which details are still needed, the Requirements fields
 * fill them in, and onSubmit saves the profile answers before it calls onSuccess with the golf
 * choice.
 */
import { observable } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale, window } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Button, Text } from '~/components/ui';
import type { GolfChoice, Meet } from '~/stores/meets';
import { MeetClub } from './MeetClub';
import { questionsOf } from './questionsOf';
import { Requirements, saveAnswers } from './Requirements';

interface Props {
  meet: Meet;
  onSuccess: (golf?: GolfChoice) => Promise<void>;
}

/** The join form of a meet: the required details that the profile lacks. */
export class MeetContent extends BaseComponent<Props> {
  @observable accessor submitting = false;
  /**
   * The list of questions may be empty when the profile has everything. The model is then valid
   * from the start, and the button can be pressed at once.
   */
  private readonly requirements = questionsOf(this.props.meet, this.stores.states.user);

  private get buttonText(): string {
    const { autoApproval, userParticipant: own } = this.props.meet;
    // Somebody who is confirmed, on the waitlist or on hold already takes part, so submitting
    // changes that entry and does not join anew.
    if (own?.isConfirm || own?.isWaitlist || own?.isHold) return 'common:update';
    return autoApproval ? 'meets:join_meet.short' : 'common:request_join';
  }

  private readonly onSubmit = async () => {
    if (this.submitting) return;
    // Taken before the wait, so that a tee time or caddie changed while the answers are being
    // saved does not slip into the result.
    const { slot, jersey } = this.requirements;
    this.submitting = true;
    const isSaved = await saveAnswers(this.requirements);
    // The golf choice belongs to the meet and not to the profile. saveAnswers does not send it, so
    // it has to travel through onSuccess; other meets pass undefined.
    if (isSaved) await this.props.onSuccess(this.requirements.asks('golf') ? { slot, jersey } : undefined);
    this.submitting = false;
  };

  override template({ meet }: Props) {
    return (
      <View style={styles.sheet}>
        {meet.groupRef ? (
          <MeetClub club={meet.groupRef} />
        ) : (
          <Text type="item" role="heading" style={styles.name}>
            {meet.name}
          </Text>
        )}
        <View style={styles.panel}>
          <ScrollView style={styles.scroll} contentContainerStyle={styles.questions}>
            <Requirements requirements={this.requirements} meet={meet} />
          </ScrollView>
          <Button
            label={i18n.s(this.buttonText)}
            isBusy={this.submitting}
            disabled={!this.requirements.isValid}
            onPress={this.onSubmit}
          />
        </View>
      </View>
    );
  }
}

/**
 * The sheet takes at most 80% of the window, 640 of 800 for example. Because sheet, panel and
 * scroll area can all shrink, a long form scrolls inside that limit and the button below it stays
 * in view.
 */
const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    maxHeight: window.height * 0.8,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.LIGHTBLUE,
  },
  name: { paddingVertical: verticalScale(20), paddingHorizontal: scale(16) },
  panel: {
    flexShrink: 1,
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(8),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  scroll: { flexShrink: 1 },
  questions: { paddingVertical: verticalScale(20) },
});
