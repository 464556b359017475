import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';

/** An overlay that slides in from below and renders a `PopupCard`. */
export class BasePopup<Data extends object = object> extends BaseOverlay<Data> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);
}
