import { useState } from 'react';
import i18n from '~/common/i18n';
import {
  BaseStyles,
  Images,
  KeyboardAwareImage,
  scale,
  SearchField,
  SearchInput,
  TextField,
  TextInput,
} from '~/components/ui';
import { Section } from './Section';

export function Fields() {
  const [search, setSearch] = useState('thursday');
  const email = i18n.s('common:email');
  return (
    <>
      <Section title="Text field">
        <TextField label={email} placeholder="linh@zumaro.app" />
        <TextField label={email} defaultValue="linh@zumaro" error={i18n.s('AuthOverlays:invalidInput')} />
        <TextField label={i18n.s('common:password')} secureTextEntry defaultValue="zumaro" />
      </Section>
      <Section title="Text input">
        <TextInput variant="blue-stroke" aria-label={email} defaultValue="linh@zumaro.app" />
        <TextInput multiline aria-label={i18n.s('common:details')} style={{ height: 96 }} />
      </Section>
      <Section title="Search" style={[BaseStyles.bgWhite, BaseStyles.p8]}>
        <SearchField value={search} onChange={setSearch} />
        <SearchInput onKeywordChange={() => {}} />
      </Section>
      <Section title="Picture that makes room for the keyboard">
        <KeyboardAwareImage
          source={Images.mailbox()}
          defaultWidth={scale(120)}
          defaultHeight={scale(120)}
          minWidth={scale(60)}
          minHeight={scale(60)}
        />
      </Section>
    </>
  );
}
