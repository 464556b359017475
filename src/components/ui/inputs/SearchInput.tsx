import { useState } from 'react';
import i18n from '~/common/i18n';
import { SearchField } from './SearchField';

interface Props {
  /** Called on every change; null when the field was cleared. */
  onKeywordChange: (keyword: string | null) => void;
  placeholder?: string;
  /** The field's initial text. */
  keyword?: string | null;
}

/** An uncontrolled search field. */
export function SearchInput({
  onKeywordChange,
  placeholder = `${i18n.s('common:search')}…`,
  keyword,
}: Props) {
  const [text, setText] = useState(keyword ?? '');
  const change = (typed: string) => {
    setText(typed);
    onKeywordChange(typed || null);
  };
  return <SearchField value={text} placeholder={placeholder} onChange={change} />;
}
