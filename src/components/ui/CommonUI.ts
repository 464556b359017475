/**
 * The common UI kit. All of it is in the web entry bundle, so views that need a large library (sheets,
 * `Hyperlink`, `TileGrid`) are imported by their own path.
 */
export { Colors, GENDER_ICON_MAP, type IconName, LANGUAGE_MAP, SPORT_ICON_MAP } from '~/common/colors';
export { fontScale, safeTopSpace, scale, verticalScale, window } from '~/common/scaling';
export { TransitionConfig, TransitionTypes } from '~/common/transitions';
export { Celebration, Images, Sticker, SvgIcon } from './artwork';
export { Adjustable } from './inputs/Adjustable';
export { announce, useAnnouncement } from './text/announce';
export { Announcement } from './text/Announcement';
export { BackButton } from './buttons/BackButton';
export { BaseStyles } from './layout/BaseStyles';
export { Button } from './buttons/Button';
export { Card, cardStyle } from './layout/Card';
export { Carousel, type CarouselHandle } from './images/Carousel';
export { CheckBox } from './inputs/CheckBox';
export { ChipRow } from './inputs/ChipRow';
export { ChoicePill } from './inputs/ChoicePill';
export { CircularRightArrowButton } from './buttons/CircularRightArrowButton';
export { ActionSheet, type ActionSheetOption } from './dialogs/ActionSheet';
export { AlertBox, type AlertButton } from './dialogs/AlertBox';
export { BottomPopup } from './dialogs/BottomPopup';
export { ErrorBoundary } from './layout/ErrorBoundary';
export { ErrorMark } from './inputs/ErrorMark';
export { FieldError } from './inputs/FieldError';
export { FilterChip } from './inputs/FilterChip';
export { FloatingButton } from './buttons/FloatingButton';
export { BottomArea, Footer } from './layout/Footer';
export { Header } from './headers/Header';
export { OverlayHeader } from './headers/OverlayHeader';
export { OverlayLargeHeader } from './headers/OverlayLargeHeader';
export { ScreenHeader } from './headers/ScreenHeader';
/** @public */
export { Shadow } from './headers/Shadow';
export { TopSpace } from './headers/TopSpace';
export { IconButton } from './buttons/IconButton';
export { Image } from './images/Image';
export { KeyboardAwareImage } from './images/KeyboardAwareImage';
export { LinkButton } from './buttons/LinkButton';
export { LoadingMark } from './marks/LoadingMark';
export { MinNumPhoneMatcher } from './links/MinNumPhoneMatcher';
export { onAutolinkPress } from './links/onAutolinkPress';
export {
  Bone,
  EmptyState,
  ErrorState,
  FailedLine,
  FlashList,
  PagedListView,
  PrivateState,
  RowBoundary,
  RowSkeleton,
  Skeleton,
} from './lists';
export { BasicLoading, BlockShimmer, CircleShimmer, CustomShimmer } from './lists/Shimmers';
export { Badge } from './marks/Badge';
export { StatusPill } from './marks/StatusPill';
export { Tick } from './marks/Tick';
export { Media, MEDIA_SIZES } from './images/Media';
export { MenuRow } from './layout/MenuRow';
export { Notice } from './layout/Notice';
export { BadgeSheet } from './modal/BadgeSheet';
export { Modal, ModalAnchor } from './modal/Modal';
/** @public */
export { TeamsBgColorMap, TeamsColorStyleMap } from './modal/teamColors';
export { SearchField } from './inputs/SearchField';
export { SearchInput } from './inputs/SearchInput';
export { SectionTitle } from './layout/SectionTitle';
export { SideScroll } from './layout/SideScroll';
export { SwitchBar } from './inputs/SwitchBar';
export { Tabs } from './tabs/Tabs';
export { Tag } from './marks/Tag';
export { Tappable } from './buttons/Tappable';
export { Text, type TextProps } from './text/Text';
export { TextField } from './inputs/TextField';
export { type TextFilter, TextFilters } from './text/TextFilters';
export { TextInput } from './inputs/TextInput';
export { Touchable, type TouchableProps } from './buttons/Touchable';
export { VisuallyHidden } from './text/VisuallyHidden';
