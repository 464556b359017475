export { BaseBottomSheet } from './BaseBottomSheet';
export { BottomSheetUI } from './BottomSheetUI';
// Inside a sheet, these pass drags on to it and keep it above the keyboard.
export {
  BottomSheetFlatList,
  type BottomSheetFlatListMethods,
  BottomSheetSectionList,
  BottomSheetTextInput,
} from '@gorhom/bottom-sheet';
