/*
 * Binds the paths for sharing, the QR code and the media light box to overlays.
 */
import { overlay } from './rows';

/**
 * The last two patterns have no parameters, so their paths don't say what to show.
 */
export default [
  overlay('/overlays/share-chat/:context/:contextId', () => import('~/overlays/sharing/ShareToChatOverlay')),
  overlay('/overlays/share/:context/:id', () => import('~/overlays/sharing/ShareActionSheetOverlay')),
  overlay('/overlays/shared-link/:form/:slug', () => import('~/overlays/sharing/SharedLinkOverlay')),
  overlay('/overlays/qrcode-overlay', () => import('~/overlays/sharing/QRCodeOverlay')),
  overlay('/overlays/media-light-box', () => import('~/overlays/sharing/MediaLightBoxOverlay')),
];
