/** What nearly every view is made of. */
export { Colors, GENDER_ICON_MAP, type IconName, LANGUAGE_MAP, SPORT_ICON_MAP } from '~/common/colors';
export { fontScale, safeTopSpace, scale, verticalScale, window } from '~/common/scaling';
export { TransitionConfig, TransitionTypes } from '~/common/transitions';
export { Animations, Images, LottieView, Sticker, SvgIcon } from './artwork';
export { Adjustable } from './Adjustable';
export { Announcement } from './Announcement';
export { BaseStyles } from './BaseStyles';
export { Button } from './Button';
export { Card, cardStyle } from './Card';
export { CheckBox } from './CheckBox';
export { ChoicePill } from './ChoicePill';
export { CircularRightArrowButton } from './CircularRightArrowButton';
export { ActionSheet, type ActionSheetOption } from './dialogs/ActionSheet';
export { AlertBox, type AlertButton } from './dialogs/AlertBox';
export { BottomPopup } from './dialogs/BottomPopup';
export { FilterChip } from './FilterChip';
export { Footer } from './Footer';
export { Header } from './headers/Header';
export { OverlayHeader } from './headers/OverlayHeader';
export { OverlayLargeHeader } from './headers/OverlayLargeHeader';
export { ScreenHeader } from './headers/ScreenHeader';
export { Shadow } from './headers/Shadow';
export { TopSpace } from './headers/TopSpace';
export { IconButton } from './IconButton';
export { Image } from './Image';
export { KeyboardAwareImage } from './KeyboardAwareImage';
export { LoadingMark } from './LoadingMark';
export { Hyperlink } from './links/Hyperlink';
export { MinNumPhoneMatcher } from './links/MinNumPhoneMatcher';
export { onAutolinkPress } from './links/onAutolinkPress';
export {
  Bone,
  EmptyState,
  ErrorState,
  FailedLine,
  FlashList,
  PagedListView,
  RowSkeleton,
  Skeleton,
  TileGrid,
} from './lists';
export { BasicLoading, BlockShimmer, CircleShimmer, CustomShimmer } from './lists/Shimmers';
export { Badge } from './marks/Badge';
export { StatusPill } from './marks/StatusPill';
export { Tick } from './marks/Tick';
export { Media, MEDIA_SIZES } from './Media';
export { MenuRow } from './MenuRow';
export { BadgeSheet } from './modal/BadgeSheet';
export { Modal, ModalAnchor } from './modal/Modal';
export { TeamsBgColorMap, TeamsColorStyleMap } from './modal/teamColors';
export { SearchField } from './SearchField';
export { SearchInput } from './SearchInput';
export { SwitchBar } from './SwitchBar';
export { Tabs } from './Tabs';
export { Tag } from './Tag';
export { Tappable } from './Tappable';
export { Text, type TextProps } from './Text';
export { TextField } from './TextField';
export { type TextFilter, TextFilters } from './TextFilters';
export { TextInput } from './TextInput';
export { Touchable, type TouchableProps } from './Touchable';
