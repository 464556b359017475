/*
 * Checks where views start and end for the transition types, by flattening each result of
 * `animationFor` into short strings. The expected distances come from the real window size.
 */
import { runInAction } from 'mobx';
import { window } from '../scaling';
import { animationFor } from './animation';
import { motion } from './motion';
import { TransitionConfig } from './TransitionConfig';
import { TransitionTypes } from './TransitionTypes';

const { width, height } = window;

/**
 * Each stance becomes "opacity,translateX,translateY", in the order its properties are written. An
 * undefined duration falls back to the default of 200.
 */
const moves = (type: TransitionTypes, duration?: number) => {
  const { from, to, ...animation } = animationFor(new TransitionConfig(type, duration));
  return [...[from, to].map((stance) => Object.values(stance).join()), animation.duration];
};

// `motion` is one shared object, so reduced motion would otherwise leak into later tests.
afterEach(() => runInAction(() => (motion.isReduced = false)));

test.each([
  [TransitionTypes.NONE, '1,0,0', '1,0,0'],
  [TransitionTypes.FADE_IN, '0,0,0', '1,0,0'],
  [TransitionTypes.FADE_IN_RIGHT, '0,100,0', '1,0,0'],
  [TransitionTypes.FADE_OUT_LEFT, '1,0,0', '0,-100,0'],
  [TransitionTypes.FADE_IN_DOWN_BIG, `0,0,${-height}`, '1,0,0'],
  [TransitionTypes.SLIDE_IN_UP, `1,0,${height}`, '1,0,0'],
  [TransitionTypes.SLIDE_OUT_DOWN, '1,0,0', `1,0,${height}`],
  [TransitionTypes.SLIDE_OUT_LEFT_FULL, '1,0,0', `1,${-width},0`],
])('%s goes from %s to %s', (type, from, to) => {
  expect(moves(type)).toEqual([from, to, 200]);
});

test('with reduced motion slides are short fades', () => {
  runInAction(() => (motion.isReduced = true));
  // Reduced motion caps the duration at 100 but doesn't lengthen it: 250 becomes 100, while 50
  // stays. `NONE` returns before the setting is read and keeps its 200.
  expect(moves(TransitionTypes.SLIDE_IN_UP, 250)).toEqual(['0,0,0', '1,0,0', 100]);
  expect(moves(TransitionTypes.FADE_OUT_LEFT, 50)).toEqual(['1,0,0', '0,0,0', 50]);
  expect(moves(TransitionTypes.NONE)).toEqual(['1,0,0', '1,0,0', 200]);
});
