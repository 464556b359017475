import { createElement, Fragment, type ReactNode } from 'react';

export {
  FlatList as BottomSheetFlatList,
  SectionList as BottomSheetSectionList,
  TextInput as BottomSheetTextInput,
} from 'react-native';
export { BaseBottomSheet } from '../BaseBottomSheet';

interface Parts {
  headerComponent?: ReactNode;
  footerComponent?: ReactNode;
  children?: ReactNode;
}

/** What a sheet shows, without its movements, which need a phone or a browser: `jest.mock('~/components/ui/sheets')`. */
export const BottomSheetUI = ({ headerComponent, footerComponent, children }: Parts) =>
  createElement(Fragment, null, headerComponent, children, footerComponent);
