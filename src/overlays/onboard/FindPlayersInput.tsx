import i18n from '~/common/i18n';
import { SearchInput } from '~/components/ui';

interface Props {
  /** The field's initial text. */
  keyword: string | null;
  onSearch: (text: string | null) => void;
}

/** Finds a club by its name or its code. */
export const FindPlayersInput = ({ keyword, onSearch }: Props) => (
  <SearchInput
    keyword={keyword}
    placeholder={i18n.s('common:input_name_club_code')}
    onKeywordChange={onSearch}
  />
);
