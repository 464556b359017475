export { BaseComponent } from './BaseComponent';
export { BaseComponentModel } from './BaseComponentModel';
export { BaseNavigableComponent } from './BaseNavigableComponent';
export { BaseOverlay } from './BaseOverlay';
export { BaseScreen } from './BaseScreen';
