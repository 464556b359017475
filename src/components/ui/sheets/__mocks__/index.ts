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

/**
 * Renders a sheet's content without the animations, which need a device or browser:
 * `jest.mock('~/components/ui/sheets')`.
 */
export const BottomSheetUI = ({ headerComponent, footerComponent, children }: Parts) =>
  createElement(Fragment, null, headerComponent, children, footerComponent);
