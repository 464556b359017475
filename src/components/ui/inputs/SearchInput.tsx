import { useState } from 'react';
import i18n from '~/common/i18n';
import { SearchField } from './SearchField';

interface Props {
  /** Is told of every change; null when the field was emptied. */
  onKeywordChange: (keyword: string | null) => void;
  placeholder?: string;
  /** What the field starts with. */
  keyword?: string | null;
}

/** A search field that keeps its own text. */
export function SearchInput({
  onKeywordChange,
  placeholder = `${i18n.s('common:search')}...`,
  keyword,
}: Props) {
  const [text, setText] = useState(keyword ?? '');
  const change = (typed: string) => {
    setText(typed);
    onKeywordChange(typed || null);
  };
  return <SearchField value={text} placeholder={placeholder} onChange={change} />;
}
