import type { ComponentRef } from 'react';
import type { View } from 'react-native';

type Mark = ComponentRef<typeof View>;

/** Phones know no invalid fields: their names say what is missing. See the web version. */
export const markField = (_mark: Mark) => () => {};

export const focusField = (_mark: Mark) => {};
