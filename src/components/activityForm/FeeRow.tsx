import { MeetFeeType } from 'contract';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { AmountField, Option } from '~/components/forms';
import { ActionSheet, BackButton, Colors, scale, Text } from '~/components/ui';
import { FloatingSheet } from './FloatingSheet';

const { None, Free, TotalAutoSplit, PerPax } = MeetFeeType;

interface Props {
  /** The community's `locale`, which decides the currency. */
  locale: string;
  type: MeetFeeType;
  amount: number | null;
  onChange: (type: MeetFeeType, amount: number | null) => void;
}

const hasAmount = (type: MeetFeeType) => type === TotalAutoSplit || type === PerPax;

function typeName(type: MeetFeeType): string {
  if (type === Free) return i18n.s('common:free');
  if (type === TotalAutoSplit) return i18n.s('payment:auto_split_total');
  return type === PerPax ? i18n.s('payment:fee_per_person') : i18n.s('UpsertMeetOverlay:none');
}

/** The fee, chosen in two steps: its type, then its amount. Nothing changes until the last step is confirmed. */
export function FeeRow({ locale, type, amount, onChange }: Props) {
  const [step, setStep] = useState<'type' | 'amount' | null>(null);
  const [pending, setPending] = useState({ type, amount });
  const title = i18n.s('UpsertMeetOverlay:set_fee_title');
  const amountTitle =
    pending.type === PerPax ? i18n.s('UpsertMeetOverlay:meet_fee_per_person') : typeName(pending.type);
  const close = () => setStep(null);

  const chooseType = (chosen: MeetFeeType) => {
    if (hasAmount(chosen)) {
      setPending({ type: chosen, amount: chosen === type ? amount : null });
      setStep('amount');
      return;
    }
    onChange(chosen, null);
    close();
  };
  const confirm = () => {
    if (pending.amount === null) return;
    onChange(pending.type, pending.amount);
    close();
  };

  const price = hasAmount(type) && amount !== null ? currencyFormat(locale, amount) : undefined;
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
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(8), paddingTop: scale(8) },
  title: { flex: 1, marginRight: 44 },
  field: { paddingHorizontal: scale(20), paddingBottom: scale(20) },
});
