/*
 * Draws one participant's row in the payments manager, with the name, a receipt button and the
 * payment tags. Whether the model holds a transaction and whether an upload is running together
 * decide how the receipt button looks. The person and the receipt are separate touch targets: the
 * first leads to the participant's actions, the second to the model. The component is an observer,
 * so the row renders again when observable data that it reads changes.
 */
import { MeetParticipantTagScopes } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { displayName, MeetParticipantAvatar, MeetParticipantTags } from '~/components/participants';
import { isUploadingReceipt } from '~/components/payments';
import { Colors, LoadingMark, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { participantActionsHandler } from '../participantActionsHandler';
import { STATUS_KEYS } from './paymentSections';
import type { PaymentsManagerModel } from './PaymentsManagerModel';

/** The palette's green is too light for small text. */
const DARK_GREEN = '#137A43';
/**
 * Created once, so that the tags get the same array on each render and not a new one.
 */
const SCOPES = [MeetParticipantTagScopes.Payments];

interface Props {
  /**
   * Also decides the note below the name: the participant's status is shown just when grouping is
   * 'by_teams'.
   */
  model: PaymentsManagerModel;
  meet: Meet;
  participant: MeetParticipant;
}

export const PaymentParticipantItem = observer(({ model, meet, participant }: Props) => {
  const name = displayName(meet, participant);
  // Transactions are looked up by participant id, and just their presence counts here.
  const hasReceipt = model.transactions.has(participant.id);
  // Independent of hasReceipt: both can be true, for instance while a receipt is being replaced.
  const isUploading = isUploadingReceipt(participant.id);
  const color = hasReceipt ? DARK_GREEN : Colors.BLUE;
  // With a receipt the button is green with a receipt icon; without one it is blue with a plus. An
  // upload overrides the icon and this label, but the text keeps the colour chosen above. For a
  // replacement that means the uploading text in green, next to a loading mark.
  const label = hasReceipt ? 'payment:payment_manager.see_receipt' : 'payment:payment_manager.upload_receipt';
  return (
    <View role="group" aria-label={name} style={styles.row}>
      <View style={styles.line}>
        <Touchable style={styles.person} onPress={participantActionsHandler(meet, participant)}>
          <View aria-hidden style={styles.avatar}>
            <MeetParticipantAvatar participant={participant} size={32} showProfile={false} />
          </View>
          <View style={styles.names}>
            <Text size={14} weight={700} numberOfLines={2}>
              {name}
            </Text>
            {model.grouping === 'by_teams' && (
              <Text type="note">{i18n.s(`meets:${STATUS_KEYS[participant.status]}`)}</Text>
            )}
          </View>
        </Touchable>
        <Touchable style={styles.receipt} onPress={() => model.onReceiptPress(participant)}>
          {isUploading ? (
            <LoadingMark size={18} />
          ) : (
            <SvgIcon name={hasReceipt ? 'ico-receipt' : 'ico-plus'} size={14} color={color} />
          )}
          <Text size={12} weight={700} color={color}>
            {i18n.s(isUploading ? 'common:uploading' : label)}
          </Text>
        </Touchable>
      </View>
      {/* Keyed, so that a recycled row does not keep another participant's scroll position. */}
      <MeetParticipantTags
        key={participant.id}
        meet={meet}
        meetParticipant={participant}
        scopes={SCOPES}
        size={10}
        scrollEnabled
        style={styles.tags}
      />
    </View>
  );
});

/**
 * The tags' margin of 58 is the line's padding of 16, the avatar's 32 and the gap of 10, which
 * puts the tags below the name; change these together. The minimum heights of 44 are unscaled, so
 * the touch targets do not shrink on small screens.
 */
const styles = StyleSheet.create({
  row: {
    paddingTop: scale(6),
    paddingBottom: scale(8),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(8), paddingHorizontal: scale(16) },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(10), minHeight: 44 },
  avatar: { pointerEvents: 'none' },
  names: { flex: 1 },
  receipt: { flexDirection: 'row', alignItems: 'center', gap: scale(5), minHeight: 44 },
  tags: { marginLeft: scale(58) },
});
