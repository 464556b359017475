export { BaseBottomSheet } from './BaseBottomSheet';
export { BottomSheetUI } from './BottomSheetUI';
