import { MAX_LENGTH } from 'contract';
import { observableRef } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { ActivityIndicator, Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, BusyArea, formWithDraft, submittedForm } from '~/components/forms';
import { Colors, fontScale, OverlayHeader, scale, Text, Touchable } from '~/components/ui';
import { KeyboardSpace } from '~/components/ui/layout/KeyboardSpace';
import { face } from '~/components/ui/text/typeface';
import { failureText } from '~/stores/base/failureText';
import { NavigationPushTypes } from '~/stores/navigation';
import { GrowingInput } from '../GrowingInput';
import { DraftAttachments } from './DraftAttachments';
import type { Format, Line } from './editorPage';
import { type DraftSource, PostDraft } from './PostDraft';
import { RichEditorToolbar } from './RichEditorToolbar';
import { RichTextEditor } from './RichTextEditor';
import { attachmentActions, settingActions, type ToolbarAction } from './toolbarActions';

/** Kept free above and below the cursor. */
const CURSOR_SPACE = scale(16);

/** Writes a new post into a channel, or edits one. */
export default class ContentEditorOverlay extends BaseOverlay<DraftSource> {
  private readonly draft = PostDraft.of(this.route.data);
  private readonly editor = createRef<RichTextEditor>();
  private readonly page = createRef<ComponentRef<typeof View>>();
  private readonly keyboard = new KeyboardSpace(this.page);
  private readonly scroller = createRef<ComponentRef<typeof ScrollView>>();
  private readonly visible = { y: 0, height: 0 };
  private cursor: Line | null = null;
  /** Active at the cursor. */
  @observableRef private accessor formats: readonly Format[] = [];

  private readonly submit = new AsyncAction(async () => {
    const { app, navigation } = this.stores.services;
    this.blur();
    const response = await this.draft.submit();
    const { model, isOutdated } = response;
    if (isOutdated) return;
    if (!model) return app.ui.indicateError(failureText(response, 'ContentEditorOverlay:post_error'));
    if (this.draft.editing) return this.close();
    const uri = `/overlays/content-detail/${model.contentId}`;
    await navigation.postFrom(this, uri, { content: model }, NavigationPushTypes.REPLACE);
  });

  override async init(): Promise<void> {
    this.keyboard.follow(() => {});
  }

  override async destroy(): Promise<void> {
    this.keyboard.stop();
  }

  private blur(): void {
    this.editor.current?.send({ type: 'blur' });
    Keyboard.dismiss();
  }

  /** The web view is as high as its text, so it cannot scroll to the cursor itself. */
  private readonly scrollToCursor = () => {
    if (!this.cursor) return;
    const { y, height } = this.visible;
    const lowest = this.cursor.bottom + CURSOR_SPACE - height;
    const wanted = Math.max(0, Math.min(Math.max(y, lowest), this.cursor.top - CURSOR_SPACE));
    if (wanted !== y) this.scroller.current?.scrollTo({ y: wanted, animated: false });
  };

  private readonly withBlur = (action: ToolbarAction): ToolbarAction => ({
    ...action,
    run: () => {
      this.blur();
      action.run();
    },
  });

  private formatAction(format: Format, text: string): ToolbarAction {
    const run = () => this.editor.current?.send({ type: 'format', format });
    return { key: format, icon: `ico-${format}`, text, isSelected: this.formats.includes(format), run };
  }

  override template() {
    const { draft, keyboard } = this;
    const paddingBottom = keyboard.height || (keyboard.isBelow ? 0 : safeBottomSpace);
    return (
      <View
        ref={this.page}
        {...(draft.isKept ? formWithDraft : submittedForm)}
        style={[styles.page, { paddingBottom }]}
      >
        <OverlayHeader
          title={i18n.s('ContentEditorOverlay:header')}
          subtitle={draft.channel?.title}
          showBackButton
          onBack={this.close}
          buttons={[{ component: this.renderSubmit() }]}
        />
        <BusyArea isBusy={this.submit.isBusy} style={styles.fill}>
          <ScrollView
            ref={this.scroller}
            scrollEventThrottle={16}
            onScroll={({ nativeEvent }) => (this.visible.y = nativeEvent.contentOffset.y)}
            onLayout={({ nativeEvent }) => {
              this.visible.height = nativeEvent.layout.height;
              this.scrollToCursor();
            }}
            onContentSizeChange={this.scrollToCursor}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode="interactive"
            contentContainerStyle={styles.content}
          >
            <GrowingInput
              value={draft.title}
              maxLength={MAX_LENGTH.postTitle}
              placeholder={i18n.s('ContentEditorOverlay:title_placeholder')}
              onChangeText={(title) => (draft.title = title)}
              style={styles.title}
            />
            <RichTextEditor
              ref={this.editor}
              placeholder={i18n.s('ContentEditorOverlay:content_placeholder')}
              getHtml={() => draft.body}
              onChangeText={(body) => (draft.body = body)}
              onFormatsChange={(formats) => (this.formats = formats)}
              onCursorMove={(line) => {
                this.cursor = line;
                this.scrollToCursor();
              }}
            />
            <DraftAttachments draft={draft} />
          </ScrollView>
          <RichEditorToolbar
            primaryActions={[
              this.formatAction('bold', i18n.s('common:bold')),
              this.formatAction('italic', i18n.s('common:italic')),
              ...settingActions(draft).map(this.withBlur),
            ]}
            secondaryActions={attachmentActions(draft).map(this.withBlur)}
          />
        </BusyArea>
      </View>
    );
  }

  private renderSubmit() {
    const { canSubmit, editing } = this.draft;
    if (this.submit.isBusy)
      return (
        <ActivityIndicator color={Colors.BLUE} aria-label={i18n.s('kit:loading')} style={styles.submit} />
      );
    return (
      <Touchable disabled={!canSubmit} onPress={() => this.submit.run()} style={styles.submit}>
        <Text size={14} weight={700} color={canSubmit ? Colors.BLUE : Colors.MEDIUMGRAY}>
          {i18n.s(editing ? 'common:save' : 'common:post')}
        </Text>
      </Touchable>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  fill: { flex: 1 },
  content: {
    flexGrow: 1,
    paddingTop: scale(10),
    paddingHorizontal: scale(16),
    paddingBottom: scale(16),
  },
  title: {
    paddingVertical: scale(8),
    paddingHorizontal: 0,
    fontFamily: face(800),
    fontSize: fontScale(21),
    lineHeight: fontScale(28),
  },
  submit: { justifyContent: 'center', minHeight: 44, paddingHorizontal: scale(10) },
});
