/** Runs a worklet on the thread that draws: one message, however many values it sets in motion. */
export { scheduleOnUI as runOnDrawingThread } from 'react-native-worklets';
