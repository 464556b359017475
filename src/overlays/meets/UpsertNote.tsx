import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { fontScale, scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Header, TextInput } from '~/components/ui';
import { findNotes, type NotesReference } from './notes';

/** Edits the organizer's notes for a meet, a competition or a match. */
export default class UpsertNote extends BaseOverlay<NotesReference> {
  @observable accessor notes = '';
  @observable accessor isLoading = false;
  private readonly reference = findNotes(this.route.data);
  private readonly isEdit = Boolean(this.reference?.held());

  override async init(): Promise<void> {
    this.notes = this.reference?.held() ?? '';
  }

  private readonly onChangeNotes = (text: string) => (this.notes = text);

  /** If the save fails, the editor stays open with the typed text. */
  private readonly onSaveNotes = async () => {
    if (this.isLoading) return;
    if (!this.reference || this.notes === (this.reference.held() ?? '')) return this.close();
    this.isLoading = true;
    const isSaved = await this.reference.save(this.notes);
    this.isLoading = false;
    const { ui } = this.stores.services.app;
    if (!isSaved) return;
    ui.indicate(i18n.s('common:saved'));
    await this.close();
  };

  override template() {
    const title = i18n.s(this.isEdit ? 'MeetDetailOverlay:edit_notes' : 'MeetDetailOverlay:add_notes');
    return (
      <View style={styles.page}>
        <Header
          title={title}
          left={{ icon: 'ico-long-left-arrow', label: i18n.s('kit:back'), onPress: this.close }}
          right={{
            text: i18n.s('common:update'),
            isLoading: this.isLoading,
            onPress: () => void this.onSaveNotes(),
          }}
        />
        <TextInput
          multiline
          scrollEnabled
          autoFocus
          aria-label={title}
          placeholder={i18n.s('MeetDetailOverlay:add_your_notes')}
          value={this.notes}
          maxLength={this.reference?.maxLength}
          readOnly={this.isLoading}
          onChangeText={this.onChangeNotes}
          style={styles.field}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  field: {
    height: verticalScale(300),
    padding: scale(16),
    borderWidth: 0,
    boxShadow: 'none',
    lineHeight: fontScale(20),
  },
});
