import { DUPRMatchType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { BottomPopup, Button, Colors, scale, Tappable, Text, Tick, verticalScale } from '~/components/ui';
import type { ActivityManagerModel } from './ActivityManagerModel';
import { OptionBox } from './OptionBox';

const BOXES = { heading: 'groupLabel', look: 'tiles' } as const;

/** Remounted for each opening: the options live in the model, and the terms must be accepted every time. */
export const DuprActivityConfirmSubmission = observer(({ model }: { model: ActivityManagerModel }) => {
  const [confirmedTerms, setConfirmedTerms] = useState(false);
  const content = (
    <View style={styles.content}>
      {model.hasBasis && (
        <RadioGroup
          {...BOXES}
          label={i18n.s('dupr:submission_basis')}
          options={[
            { value: false, label: i18n.s('dupr:submission_basis.matches') },
            { value: true, label: i18n.s('dupr:submission_basis.sets') },
          ]}
          value={model.splitSets}
          onChange={(value) => (model.splitSets = value)}
          renderOption={(choice) => <OptionBox {...choice} />}
        />
      )}
      <RadioGroup
        {...BOXES}
        label={i18n.s('dupr:scoring_type')}
        options={[
          { value: DUPRMatchType.SideOut, label: 'Sideout' },
          { value: DUPRMatchType.Rally, label: 'Rally' },
        ]}
        value={model.scoringType}
        onChange={(value) => (model.scoringType = value)}
        renderOption={(choice) => <OptionBox {...choice} />}
      />
      <Tappable
        role="checkbox"
        aria-checked={confirmedTerms}
        onPress={() => setConfirmedTerms(!confirmedTerms)}
        style={styles.terms}
      >
        {confirmedTerms ? <Tick size={24} /> : <View style={styles.box} />}
        <Text size={13} style={styles.words}>
          {i18n.s('dupr:confirm_terms')}
        </Text>
      </Tappable>
      <Button label={i18n.s('common:confirm')} disabled={!confirmedTerms} {...model.submit.button()} />
    </View>
  );
  return (
    <BottomPopup
      visible
      dismissible
      title={i18n.s('dupr:confirm_submission')}
      content={content}
      onClose={() => (model.showConfirmSubmit = false)}
    />
  );
});

const styles = StyleSheet.create({
  content: { gap: verticalScale(14), padding: scale(16) },
  terms: { flexDirection: 'row', alignItems: 'center', gap: scale(12), minHeight: 44 },
  box: {
    width: scale(24),
    height: scale(24),
    borderWidth: scale(2),
    borderColor: Colors.BLUE,
    borderRadius: scale(12),
  },
  words: { flex: 1 },
});
