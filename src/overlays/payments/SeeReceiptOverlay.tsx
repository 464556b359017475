/*
 * Shows the receipt of one participant in a meet, with tags, upload details and buttons to replace
 * or delete it. The route data says whose receipt it is; init then selects the transaction in the
 * model, and the template and header read the receipt's state from there. If the route has no
 * participant, nothing is selected and an unavailable page is shown instead.
 */
import { MeetParticipantTagScopes } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { BaseOverlay } from '~/components/base';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { MeetParticipantAvatar, MeetParticipantTags } from '~/components/participants';
import { DeleteReceiptButton, paymentModelOf, ReceiptPhoto } from '~/components/payments';
import {
  Colors,
  IconButton,
  scale,
  Text,
  TopSpace,
  Touchable,
  TransitionConfig,
  TransitionTypes,
} from '~/components/ui';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { PaymentTransaction } from '~/stores/payments';
import { participantActionsHandler } from './participantActionsHandler';

interface RouteData {
  /** Absent while the first receipt is being uploaded. */
  transaction?: PaymentTransaction;
  /**
   * Supplies the transactions that init searches and the timezone in which the upload time is
   * shown.
   */
  meet: Meet;
  /**
   * Required by the type, yet init and the template both check for it at run time.
   */
  participant: MeetParticipant;
}

/** One participant's receipt with their payment tags. It can be replaced or deleted here. */
export default class SeeReceiptOverlay extends BaseOverlay<RouteData> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_DOWN);
  /**
   * Holds the current state of the receipt. The route's transaction is just the starting point, so
   * the template should read from here.
   */
  private readonly model = paymentModelOf(this.route.data.participant);

  override async init() {
    const { meet, participant, transaction } = this.route.data;
    // Without a participant there is no id to search by.
    if (!participant) return;
    // The upload may have ended before this page was there.
    const held = meet.paymentTransactions.find(({ referenceId }) => referenceId === participant.id);
    // The route's transaction takes precedence over the one found in the meet. For participant 7
    // and no transaction in the route, the one with referenceId 7 is selected; if there is none
    // either, undefined is passed and the model starts without a receipt.
    this.model.select(meet, transaction ?? held, participant.id);
  }

  override template() {
    const { meet, participant } = this.route.data;
    // Has to come before renderHeader, which reads the participant without a check.
    if (!participant) return <UnavailablePageSharedComponent onBack={this.close} />;
    // onReplace is called detached from the model, so it must not depend on its receiver. If
    // changes are allowed, a receipt gives a delete and a replace button, and no receipt gives an
    // upload button alone. During an upload both are hidden; during a deletion just the camera
    // button is, so that no replacement starts meanwhile.
    const { canChange, hasProof, isDeleting, isUploading, media, onReplace } = this.model;
    return (
      <View style={styles.page}>
        <TopSpace />
        {this.renderHeader()}
        <MeetParticipantTags
          meet={meet}
          meetParticipant={participant}
          scopes={[MeetParticipantTagScopes.Payments]}
          size={10}
          style={styles.tags}
        />
        <View style={styles.stage}>
          {media && <ReceiptPhoto media={media} />}
          {canChange && !isUploading && (
            <View style={styles.buttons}>
              {hasProof && (
                <DeleteReceiptButton model={this.model} onDeleted={this.close} style={styles.button} />
              )}
              {!isDeleting && (
                <IconButton
                  icon="ico-camera"
                  color={Colors.WHITE}
                  label={i18n.s(hasProof ? 'common:replace' : 'common:upload')}
                  style={styles.button}
                  onPress={onReplace}
                />
              )}
            </View>
          )}
        </View>
      </View>
    );
  }

  private renderHeader() {
    const { meet, participant } = this.route.data;
    // The default covers an undefined name, so the heading's text still gets a string.
    const { name = '' } = participant;
    const transaction = this.model.existingTransaction;
    // The uploader can be someone other than the participant. If no player with that id is found,
    // the line about the uploader is left out. The time above it comes from createdAt, which is in
    // seconds and is multiplied by 1000 for milliseconds: 1700000000 becomes 1700000000000.
    const uploader = this.stores.states.players.getByUserId(transaction?.media?.createdBy)?.name;
    // If there is no handler, the avatar gets no label either, so it is not announced as something
    // to press.
    const onPress = participantActionsHandler(meet, participant);
    return (
      <View style={styles.header}>
        <Touchable aria-label={onPress && name} onPress={onPress}>
          <View aria-hidden style={styles.avatar}>
            <MeetParticipantAvatar participant={participant} size={48} showProfile={false} />
          </View>
        </Touchable>
        <View style={styles.titles}>
          <Text type="item" role="heading">
            {i18n.s('payment:payment_manager.user_receipt', { name })}
          </Text>
          {transaction?.media && (
            <>
              <Text type="note">
                {getMoment(transaction.createdAt * 1000, meet.community?.timezone).format(
                  i18n.s('datetime:full_date_time_without_prefix.time_first'),
                )}
              </Text>
              {uploader && (
                <Text type="note">{i18n.s('payment:payment_manager.upload_by', { name: uploader })}</Text>
              )}
            </>
          )}
        </View>
        <IconButton icon="ico-cancel" label={i18n.s('common:close')} onPress={this.close} />
      </View>
    );
  }
}

/**
 * The buttons lie over the stage and take no room from the photo. The avatar ignores touches, so
 * that a press reaches the Touchable around it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingTop: scale(10),
    paddingLeft: scale(16),
    paddingRight: scale(6),
  },
  avatar: { pointerEvents: 'none' },
  titles: { flex: 1 },
  tags: { marginVertical: scale(6), paddingHorizontal: scale(16) },
  stage: { flex: 1, backgroundColor: '#26303F' },
  buttons: { position: 'absolute', right: scale(16), bottom: safeBottomSpace + scale(16), gap: scale(10) },
  button: { width: scale(44), height: scale(44), borderRadius: scale(44), backgroundColor: Colors.BLACK },
});
