import { CalendarDatePicker } from './dates/CalendarDatePicker';
import { DateTimePicker } from './dates/DateTimePicker';
import { GifPicker } from './gifs/GifPicker';
import { GlobalLoader } from './GlobalLoader';
import { IndicatorComponent } from './IndicatorComponent';
import { MediaPicker } from './MediaPicker';
import { Prompt } from './Prompt';
import { RootActionSheet } from './RootActionSheet';
import { ToastComponent } from './ToastComponent';

/** The global widgets behind `services.app.ui`. Later ones render above earlier ones. */
export const Widgets = () => (
  <>
    <MediaPicker />
    <GifPicker />
    <RootActionSheet />
    <CalendarDatePicker />
    <Prompt />
    <DateTimePicker />
    <GlobalLoader />
    <ToastComponent />
    <IndicatorComponent />
  </>
);
