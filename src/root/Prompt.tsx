/*
 * Shows one question at a time and passes the text typed into its optional field to the pressed
 * button's action. Callers reach it through the app's ui service, where init registers it, and
 * platform alerts arrive through the same show method. The question field drives the display: show
 * fills it, template renders from it, and press or hide clears it. A second show replaces the open
 * question without running any of its buttons.
 */
import { observableRef } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { StyleSheet, TextInput as PlatformInput, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Modal, ModalAnchor, Text, TextInput, Touchable } from '~/components/ui';
import { initialFocus } from '~/components/ui/dialogs/dialogFocus';
import { setAlertRenderer } from '~/platform/system-alert';
import type { PromptButton, PromptOptions, PromptWidget } from '~/stores/app';
import { cancelButton, promptTexts } from './promptParts';

/**
 * Stands in when a question brings no buttons. It has no action, so pressing it just closes the
 * dialog, and being the default it also answers the keyboard's submit key.
 */
const OK: PromptButton = { key: 'OK', text: 'OK', textColor: Colors.BLUE, isDefault: true };
/**
 * The card refers to this id only when there is a title, since otherwise the body already serves
 * as its name.
 */
const BODY = 'prompt-body';
/** The card must finish opening before the keyboard appears. */
const FOCUS_DELAY = 500;

/**
 * A centred confirmation dialog. Only its buttons close it; in a browser, Escape and Back press the safe one.
 */
export class Prompt extends BaseComponent implements PromptWidget {
  @observableRef accessor question: PromptOptions | null = null;
  /**
   * Not observable, so typing does not render the dialog again; the field keeps its own text after
   * starting from defaultValue.
   */
  private typed?: string;
  private readonly input = createRef<ComponentRef<typeof PlatformInput>>();

  /**
   * An alert with an empty button list is passed on as undefined, because an empty array would
   * bypass the OK default in template and leave no button to press.
   */
  override async init() {
    this.stores.services.app.ui.setPromptRef(this);
    // Native browser alerts don't match the app, so alerts are rendered as prompts.
    setAlertRenderer(({ title, message, buttons }) =>
      this.show({
        title,
        body: message,
        buttons: buttons.length
          ? buttons.map(({ text, style, onPress }) => ({
              text,
              action: onPress,
              isCancel: style === 'cancel',
              textColor:
                style === 'destructive' ? Colors.RED : style === 'cancel' ? Colors.DARKGRAY : Colors.BLUE,
            }))
          : undefined,
      }),
    );
  }

  /**
   * The starting value counts as typed text, so confirming an untouched field that began as "Ann"
   * still passes "Ann" to the action.
   */
  show(options: PromptOptions) {
    this.typed = options.input?.value;
    this.question = options;
    // The ref is read when the timer fires, so a prompt that has closed by then is simply not
    // focused.
    if (options.input) setTimeout(() => this.input.current?.focus(), FOCUS_DELAY);
  }

  /**
   * Closes without running an action, unlike press.
   */
  hide() {
    this.question = null;
  }

  /** Reads the prompt's state first, since the button's action may open another prompt. */
  private press({ action, delay = 0 }: PromptButton) {
    const { typed } = this;
    this.typed = undefined;
    this.question = null;
    // Even a delay of 0 defers the action until the current handler has finished, after the
    // question was cleared.
    setTimeout(() => action?.(typed), delay);
  }

  /**
   * Without a button marked as default, submitting the field does nothing and the prompt stays
   * open.
   */
  private submit(buttons: PromptButton[]) {
    const button = buttons.find(({ isDefault }) => isDefault);
    if (button) this.press(button);
  }

  override template() {
    if (!this.question) return null;
    const { input, buttons = [OK] } = this.question;
    const { title, body } = promptTexts(this.question);
    const name = title ?? body ?? '';
    // The same object is compared by identity below, so that this button takes the initial focus
    // unless a text field is there to receive it.
    const cancel = cancelButton(buttons);
    return (
      <Modal
        isVisible
        label={name}
        onEscape={cancel && (() => this.press(cancel))}
        anchor={ModalAnchor.Center}
        animationIn="fadeIn"
        animationOut="fadeOut"
        backdropColor={Colors.YELLOW80}
      >
        <View
          role="alertdialog"
          aria-label={name}
          aria-describedby={title && body && BODY}
          style={styles.card}
        >
          <View style={styles.words}>
            {title && (
              <Text type="section" align="center" role="heading">
                {title}
              </Text>
            )}
            {body && (
              <Text id={BODY} type="body" align="center" color={title ? Colors.DARKGRAY : Colors.BLACK}>
                {body}
              </Text>
            )}
            {input && (
              <TextInput
                _ref={this.input}
                aria-label={name}
                defaultValue={input.value}
                selectTextOnFocus
                maxLength={input.maxLength}
                onChangeText={(text) => (this.typed = text)}
                onSubmitEditing={() => this.submit(buttons)}
                secureTextEntry={input.secure}
                inputMode={input.numeric ? 'decimal' : 'text'}
                autoCapitalize="none"
                autoComplete="off"
                autoCorrect={false}
                style={styles.input}
              />
            )}
          </View>
          <View style={styles.buttons}>
            {buttons.map((button, index) => (
              <Touchable
                key={button.key ?? button.text}
                {...(button === cancel && !input && initialFocus)}
                style={[styles.button, index > 0 && styles.next]}
                onPress={() => this.press(button)}
              >
                <Text size={15} weight={700} align="center" color={button.textColor ?? Colors.BLACKGRAY}>
                  {button.text}
                </Text>
              </Touchable>
            ))}
          </View>
        </View>
      </Modal>
    );
  }
}

/**
 * Equal flex gives the buttons equal widths: two share the 270 of the card as 135 each, before
 * scaling. The next style draws a divider before each button except the first.
 */
const styles = StyleSheet.create({
  card: {
    width: scale(270),
    alignSelf: 'center',
    borderRadius: scale(16),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(16)}px ${scale(40)}px ${scale(-12)}px rgba(70, 55, 0, 0.45)`,
  },
  words: { paddingHorizontal: scale(20), paddingTop: scale(18), paddingBottom: scale(16), gap: scale(2) },
  input: { marginTop: verticalScale(10) },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
  button: {
    flex: 1,
    minHeight: scale(48),
    alignItems: 'center',
    justifyContent: 'center',
    padding: scale(6),
  },
  next: { borderLeftWidth: 1, borderLeftColor: Colors.LIGHTERGRAY },
});
