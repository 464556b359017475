import { observable } from 'mobx';
import { createRef } from 'react';
import { View } from 'react-native';
import { BaseComponent } from '~/components/base';
import { sanitizedHtml } from '~/components/content/linkedHtml';
import { scale } from '~/components/ui';
import { focusBeneathDialogs } from '~/components/ui/dialogs/dialogFocus';
import { WebView, type WebViewHandle } from '~/platform/web-view';
import { EDITOR_PAGE, type EditorCommand, type EditorEvent, type Format, type Line } from './editorPage';

interface Props {
  /** Read whenever the page has loaded; after that the page owns the text. */
  getHtml: () => string;
  placeholder: string;
  onChangeText: (html: string) => void;
  onFormatsChange: (formats: Format[]) => void;
  /** Receives the line of the cursor within the parent view, and null when the text loses the focus. */
  onCursorMove: (line: Line | null) => void;
}

const MIN_HEIGHT = scale(48);

/**
 * The body field of the post editor. It grows with its text, so that the page around it does the scrolling. It also fills
 * the empty space below, because Android opens the keyboard only for a tap on the web view itself.
 */
export class RichTextEditor extends BaseComponent<Props> {
  private readonly page = createRef<WebViewHandle>();
  @observable private accessor height = 0;
  private top = 0;

  send(command: EditorCommand): void {
    const page = this.page.current;
    if (command.type === 'focus' || command.type === 'format') {
      // The options that led here may still be closing.
      if (page?.frame) focusBeneathDialogs(page.frame);
      else page?.focus();
    }
    page?.post(JSON.stringify(command));
  }

  private readonly onLoad = () => {
    this.send({
      type: 'load',
      html: sanitizedHtml(this.props.getHtml()),
      placeholder: this.props.placeholder,
    });
    this.send({ type: 'focus' });
  };

  private readonly onMessage = (text: string) => {
    const event = JSON.parse(text) as EditorEvent;
    if (event.type === 'change') this.props.onChangeText(event.html);
    else if (event.type === 'formats') this.props.onFormatsChange(event.formats);
    else if (event.type === 'height') this.height = event.height;
    else this.props.onCursorMove(event.line && this.inParent(event.line));
  };

  private inParent({ top, bottom }: Line): Line {
    return { top: this.top + top, bottom: this.top + bottom };
  }

  override template({ placeholder }: Props) {
    return (
      <View
        style={{ flexGrow: 1, minHeight: Math.max(this.height + scale(12), MIN_HEIGHT) }}
        onLayout={({ nativeEvent }) => (this.top = nativeEvent.layout.y)}
      >
        <WebView
          ref={this.page}
          title={placeholder}
          html={EDITOR_PAGE}
          onLoad={this.onLoad}
          onMessage={this.onMessage}
        />
      </View>
    );
  }
}
