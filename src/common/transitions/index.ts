export { animationFor, transitionStyle } from './animation';
export { motion } from './motion';
export { TransitionConfig } from './TransitionConfig';
export { TransitionTypes } from './TransitionTypes';
