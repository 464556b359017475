import { registerRootComponent } from 'expo';
import { createElement } from 'react';
import { View } from 'react-native';

/** A minimal app, as the baseline for ours. */
registerRootComponent(() => createElement(View, { testID: 'blank' }));
