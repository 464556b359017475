export { animationFor, type TransitionAnimation, transitionStyle } from './animation';
export { motion } from './motion';
export { EASINGS, type EasingName, TransitionConfig } from './TransitionConfig';
export { TransitionTypes } from './TransitionTypes';
