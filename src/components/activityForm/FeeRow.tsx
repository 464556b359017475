/*
 * Runs a small two-step dialog. `step` says which sheet is open, `pending` holds the type and
 * amount being edited, and `save` is the one place that writes to the draft. Types without an
 * amount are saved straight from the first sheet, while the others lead to the amount sheet.
 * Cancelling at either step leaves the draft as it was.
 */
import { type Community, MeetFeeType } from 'contract';
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { AmountField, Option } from '~/components/forms';
import { ActionSheet, BackButton, Colors, scale, Text } from '~/components/ui';
import type { ActivitySettings } from './ActivitySettings';
import { FloatingSheet } from './FloatingSheet';

const { None, Free, TotalAutoSplit, PerPax } = MeetFeeType;

interface Props {
  draft: Pick<ActivitySettings, 'feeType' | 'feeAmount' | 'feeCurrency'>;
  /** New amounts are in its currency. */
  community: Community | undefined;
}

/**
 * These two types need the second step. The others are stored with a null amount.
 */
const hasAmount = (type: MeetFeeType) => type === TotalAutoSplit || type === PerPax;

/**
 * None has no case of its own and ends in the last text, "not stated", as would an unknown type.
 */
function typeName(type: MeetFeeType): string {
  if (type === Free) return i18n.s('common:free');
  if (type === TotalAutoSplit) return i18n.s('payment:auto_split_total');
  return type === PerPax ? i18n.s('payment:fee_per_person') : i18n.s('payment:fee_not_stated');
}

/** The fee, chosen in two steps: its type, then its amount. Nothing changes until the last step is confirmed. */
export const FeeRow = observer(({ draft, community }: Props) => {
  const { feeType: type, feeAmount: amount, feeCurrency } = draft;
  const locale = community?.locale ?? '';
  // Null means that both sheets are closed. A single value rather than two flags keeps them from
  // being open together.
  const [step, setStep] = useState<'type' | 'amount' | null>(null);
  // The draft's values count for the first render alone, because `useState` ignores its argument
  // afterwards. `chooseType` therefore has to fill this in before it opens the amount sheet.
  const [pending, setPending] = useState({ type, amount });
  const title = i18n.s('UpsertMeetOverlay:set_fee_title');
  const amountTitle =
    pending.type === PerPax ? i18n.s('UpsertMeetOverlay:meet_fee_per_person') : typeName(pending.type);
  const close = () => setStep(null);
  // An amount from before a move to another country would be read in the new currency.
  const isForeign = Boolean(community && feeCurrency && feeCurrency !== community.currency);
  // Type, amount and currency change in one action, so that no observer sees a new amount with the
  // old currency. The currency is written for free meets too, and is empty without a community.
  const save = (feeType: MeetFeeType, feeAmount: number | null) => {
    runInAction(() => Object.assign(draft, { feeType, feeAmount, feeCurrency: community?.currency ?? '' }));
    close();
  };

  const chooseType = (chosen: MeetFeeType) => {
    if (hasAmount(chosen)) {
      // The old amount is offered again just for the same type in the same currency. With 20 per
      // person in the draft, choosing per person starts at 20. Choosing the split total starts
      // empty, since 20 per head is not a total.
      setPending({ type: chosen, amount: chosen === type && !isForeign ? amount : null });
      setStep('amount');
      return;
    }
    save(chosen, null);
  };
  // The button is disabled without an amount, but submitting from the keyboard also ends up here,
  // so the check is needed. An amount of 0 is not null and is saved.
  const confirm = () => {
    if (pending.amount !== null) save(pending.type, pending.amount);
  };

  // Uses the draft's own currency rather than the community's, so an amount entered before a move
  // still reads correctly. With a price, the row shows it as the value and the type as a note.
  // Without one, the type name is the value and there is no note.
  const price = hasAmount(type) && amount !== null ? currencyFormat(locale, amount, feeCurrency) : undefined;
  return (
    <>
      <Option
        icon="ico-card"
        title={title}
        note={price && typeName(type)}
        value={price ?? typeName(type)}
        action={() => setStep('type')}
      />
      <ActionSheet
        visible={step === 'type'}
        title={title}
        options={[None, Free, TotalAutoSplit, PerPax].map((offered) => ({
          text: typeName(offered),
          selected: offered === type,
          action: () => chooseType(offered),
        }))}
        onClose={close}
      />
      <FloatingSheet
        visible={step === 'amount'}
        label={amountTitle}
        buttons={[
          { text: i18n.s('common:cancel'), color: Colors.DARKGRAY, onPress: close },
          {
            text: i18n.s('common:add'),
            color: Colors.BLUE,
            onPress: confirm,
            disabled: pending.amount === null,
          },
        ]}
        onClose={close}
      >
        <View style={styles.header}>
          <BackButton onPress={() => setStep('type')} />
          <Text type="section" role="heading" align="center" numberOfLines={1} style={styles.title}>
            {amountTitle}
          </Text>
        </View>
        <View style={styles.field}>
          <AmountField
            autoFocus
            label={i18n.s('UpsertMeetOverlay:pay_by_cash')}
            locale={locale}
            value={pending.amount}
            onChange={(typed) => setPending({ ...pending, amount: typed })}
            onSubmitEditing={confirm}
          />
        </View>
      </FloatingSheet>
    </>
  );
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(8), paddingTop: scale(8) },
  title: { flex: 1, marginRight: 44 },
  field: { paddingHorizontal: scale(20), paddingBottom: scale(20) },
});
