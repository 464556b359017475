/*
 * Limits icon names to the keys of `icons.json`, at compile time only.
 */
import type icons from '../../../assets/icons.json';

export type IconName = keyof typeof icons;
