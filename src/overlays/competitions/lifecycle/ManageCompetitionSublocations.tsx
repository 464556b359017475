import { MAX_LENGTH } from 'contract';
import { observable, observableRef } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import {
  Button,
  Colors,
  IconButton,
  scale,
  Text,
  TextInput,
  TransitionConfig,
  TransitionTypes,
} from '~/components/ui';
import { CloseAbove } from '~/components/ui/dialogs/CloseAbove';
import { Layer } from '~/components/ui/dialogs/Layer';
import type { Competition } from '~/stores/competitions';
import { CompetitionOverlay } from './CompetitionOverlay';
import { courtNames, courtWord } from './courts';

/** Names the courts. Matches refer to a court by its position, so only the last one can be removed. */
export default class ManageCompetitionSublocations extends CompetitionOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 100);
  /** Null until the first edit. */
  @observableRef private accessor edited: readonly string[] | null = null;
  @observable private accessor isOpen = true;
  private readonly list = createRef<ComponentRef<typeof ScrollView>>();

  private get labels(): readonly string[] {
    return this.edited ?? courtNames(this.loader.value!);
  }

  private readonly save = new AsyncAction(async () => {
    const sublocationLabels = [...this.labels];
    const { competition } = this.stores.services.competitions;
    const { isSuccess } = await competition.updateCompetitionTheme(this.competitionId, {
      sublocationLabels,
    });
    if (!isSuccess) return;
    this.loader.value?.theme.parseJson({ sublocation_labels: sublocationLabels });
    this.onClose();
  });

  private readonly onClose = () => {
    this.isOpen = false;
    void this.close();
  };

  protected renderPage(competition: Competition) {
    const { labels } = this;
    const word = courtWord(competition);
    const sublocation = word.toLowerCase();
    const title = i18n.s('ManageMatchActionsheetOverlay:customize_court', { sublocation });
    const isInValid = labels.some((label) => !label.trim());
    return (
      <Layer visible={this.isOpen} label={title} onTintPress={this.onClose} onBack={this.onClose}>
        <View style={styles.place}>
          <CloseAbove color={Colors.DARKGRAY} onPress={this.onClose} />
          <View style={styles.card}>
            <Text type="section" role="heading">
              {title}
            </Text>
            <ScrollView
              ref={this.list}
              keyboardShouldPersistTaps="handled"
              contentContainerStyle={styles.list}
              onContentSizeChange={() => this.edited && this.list.current?.scrollToEnd()}
            >
              {labels.map((label, index) => (
                <View key={index} style={styles.row}>
                  <TextInput
                    aria-label={`${word} ${index + 1}`}
                    value={label}
                    maxLength={MAX_LENGTH.courtName}
                    autoFocus={label === ''}
                    hasError={!label.trim()}
                    onChangeText={(text) => (this.edited = labels.with(index, text))}
                    style={styles.grows}
                  />
                  <Text
                    type="note"
                    align="right"
                    style={styles.counter}
                  >{`${label.length}/${MAX_LENGTH.courtName}`}</Text>
                  <View style={styles.trash}>
                    {index === labels.length - 1 && (
                      <IconButton
                        icon="ico-trash"
                        size={18}
                        color={Colors.RED}
                        label={i18n.s('common:remove')}
                        onPress={() => (this.edited = labels.slice(0, -1))}
                      />
                    )}
                  </View>
                </View>
              ))}
            </ScrollView>
            <View style={styles.row}>
              <Button
                size="sm"
                type="blue-stroke"
                label={i18n.s('ManageMatchActionsheetOverlay:add_a_court', { sublocation })}
                disabled={isInValid || this.save.isBusy}
                onPress={() => (this.edited = [...labels, ''])}
                style={styles.grows}
              />
              <Button
                size="sm"
                label={i18n.s('common:save')}
                disabled={isInValid}
                {...this.save.button()}
                style={styles.grows}
              />
            </View>
          </View>
        </View>
      </Layer>
    );
  }
}

const styles = StyleSheet.create({
  place: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: scale(10),
    paddingVertical: scale(40),
    pointerEvents: 'box-none',
  },
  card: {
    flexShrink: 1,
    gap: scale(12),
    padding: scale(16),
    borderRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  list: { gap: scale(8), padding: scale(3) },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  grows: { flex: 1, width: 'auto', minWidth: 0 },
  counter: { width: scale(36) },
  trash: { width: scale(36), alignItems: 'center' },
});
