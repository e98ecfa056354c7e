import { AppState } from 'react-native';

// React Native's mock leaves the state out, and an app that isn't in front starts no clock and no game.
AppState.currentState = 'active';
