import { observable } from 'mobx';
import { createRef } from 'react';
import { View } from 'react-native';
import { BaseComponent } from '~/components/base';
import { sanitizedHtml } from '~/components/content/linkedHtml';
import { scale } from '~/components/ui';
import { WebView, type WebViewHandle } from '~/platform/web-view';
import { EDITOR_PAGE, type EditorCommand, type EditorEvent, type Format } from './editorPage';

interface Props {
  /** Read whenever the page has loaded; after that the page owns the text. */
  getHtml: () => string;
  placeholder: string;
  onChangeText: (html: string) => void;
  onFormatsChange: (formats: Format[]) => void;
}

const MIN_HEIGHT = scale(48);

/** The body field of the post editor. It grows with its text, so that the page around it does the scrolling. */
export class RichTextEditor extends BaseComponent<Props> {
  private readonly page = createRef<WebViewHandle>();
  @observable private accessor height = 0;

  send(command: EditorCommand): void {
    if (command.type === 'focus' || command.type === 'format') this.page.current?.focus();
    this.page.current?.post(JSON.stringify(command));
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
    else this.height = event.height;
  };

  override template({ placeholder }: Props) {
    return (
      <View style={{ height: Math.max(this.height + scale(12), MIN_HEIGHT) }}>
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
