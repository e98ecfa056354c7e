/** Runs a worklet on the UI thread: one cross-thread message, however many shared values it changes. */
export { scheduleOnUI as runOnDrawingThread } from 'react-native-worklets';
