export { BaseComponent } from './BaseComponent';
export { BaseNavigableComponent } from './BaseNavigableComponent';
export { BaseOverlay } from './BaseOverlay';
export { BaseScreen } from './BaseScreen';
