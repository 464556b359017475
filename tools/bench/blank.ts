import { registerRootComponent } from 'expo';
import { createElement } from 'react';
import { View } from 'react-native';

/** The least that an app can be: what ours is measured against. */
registerRootComponent(() => createElement(View, { testID: 'blank' }));
