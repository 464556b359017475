/*
 * Lays the slides side by side in a paged horizontal scroller and draws one dot for each below it.
 * The parent owns the active slide. A swipe, a tap on the arrow or a turn of the dots moves the
 * scroller, its scroll events restart a timer, and when the timer runs out the slide at rest goes
 * to onSwipe. The parent is expected to hand that number back as activeSlide, which then moves the
 * dots and the accessibility state. Places in the scroller run one ahead of slide numbers, because
 * a copy sits in front.
 */
import { type ComponentRef, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { motion } from '~/common/transitions';
import { Adjustable, Image, Images, SideScroll, SvgIcon, Text, Touchable } from '~/components/ui';

/**
 * The order here is the order on screen, after the opening slide. The images are functions, called
 * when a Feature renders, and each title doubles as a React key, so titles must differ.
 */
const FEATURES = [
  { title: 'AuthOverlays:meet', text: 'AuthOverlays:meet_description', image: Images.welcomeActivities },
  { title: 'AuthOverlays:club_up', text: 'AuthOverlays:club_description', image: Images.welcomeGroup },
  {
    title: 'AuthOverlays:compete',
    text: 'AuthOverlays:compete_description',
    image: Images.welcomeCompetition,
  },
  {
    title: 'AuthOverlays:rankings',
    text: 'AuthOverlays:rankings_description',
    image: Images.welcomeStreetCred,
  },
  {
    title: 'AuthOverlays:communication',
    text: 'AuthOverlays:communication.description',
    image: Images.welcomeCommunication,
  },
];
/**
 * The opening slide is not in FEATURES, hence the one more; the two copies are not counted.
 */
const COUNT = FEATURES.length + 1;
/** Browsers report scroll events but no scroll end, so wait for this long a pause. */
const AT_REST = 120;

interface Props {
  /**
   * Runs from 0, the opening slide, to COUNT - 1. A new value by itself redraws the dots but does
   * not scroll.
   */
  activeSlide: number;
  onSwipe: (slide: number) => void;
}

/**
 * A looping carousel of six slides. Copies of the last and first slides pad the two ends; on reaching a copy,
 * it jumps to the real slide without animation.
 */
export function Slider({ activeSlide, onSwipe }: Props) {
  const ring = useRef<ComponentRef<typeof ScrollView>>(null);
  // Kept in a ref, since restarting the timer must not cause a render.
  const settle = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The slides take the scroller's measured height, so that their content can be centred; it is 0
  // until the first layout.
  const [height, setHeight] = useState(0);
  // Takes a place in the padded row, not a slide number: slide 2 is place 3, which at a width of
  // 400 is the offset 1200.
  const show = (place: number, animated: boolean) =>
    ring.current?.scrollTo({ x: place * window.width, animated });

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Rounding gives the nearest page while a swipe is under way. Each event cancels the timer
    // before it, so just the last place reported counts.
    const place = Math.round(nativeEvent.contentOffset.x / window.width);
    clearTimeout(settle.current);
    settle.current = setTimeout(() => {
      // With six slides, place 0 gives (0 - 1 + 6) % 6 = 5, the last slide, and place 7 gives 12 %
      // 6 = 0, the opening. Adding COUNT keeps the remainder from going negative.
      const slide = (place - 1 + COUNT) % COUNT;
      // On a real slide the place already equals slide + 1, so a scroll event caused by the jump
      // itself leads to no second jump.
      if (place !== slide + 1) show(slide + 1, false);
      onSwipe(slide);
    }, AT_REST);
  };
  // Clamped, so the arrow and the dots stop at the ends where a swipe goes round: from slide 5,
  // one step on gives min(6, 5) + 1 = 6, the same place.
  const turnBy = (steps: number) =>
    show(Math.min(Math.max(activeSlide + steps, 0), COUNT - 1) + 1, !motion.isReduced);
  const onNext = () => turnBy(1);
  const features = FEATURES.map((feature) => <Feature key={feature.title} {...feature} />);
  const opening = <Opening isShown={activeSlide === 0} onNext={onNext} />;
  const copy = <Opening isShown={false} onNext={onNext} />;
  // Eight places for six slides. The last feature appears twice, so the wrapping views are keyed
  // by place.
  const slides = [features.at(-1), opening, ...features, copy];

  return (
    <View style={styles.slider}>
      <SideScroll
        ref={ring}
        style={styles.ring}
        onLayout={({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)}
        pagingEnabled
        scrollEventThrottle={32}
        onScroll={onScroll}
        onContentSizeChange={() => show(activeSlide + 1, false)}
      >
        {slides.map((slide, place) => (
          <View key={place} aria-hidden={place !== activeSlide + 1} style={[styles.slide, { height }]}>
            {slide}
          </View>
        ))}
      </SideScroll>
      <Adjustable
        onTurn={turnBy}
        aria-label="Zumaro"
        aria-valuenow={activeSlide + 1}
        aria-valuemin={1}
        aria-valuemax={COUNT}
        aria-valuetext={activeSlide ? i18n.s(FEATURES[activeSlide - 1]!.title) : undefined}
        style={styles.dots}
      >
        {Array.from({ length: COUNT }, (_, slide) => (
          <View key={slide} style={[styles.dot, slide === activeSlide && styles.active]} />
        ))}
      </Adjustable>
    </View>
  );
}

/**
 * The copy at the end passes isShown as false, which keeps its button out of the tab order.
 */
const Opening = ({ isShown, onNext }: { isShown: boolean; onNext: () => void }) => (
  <>
    <Image source={Images.welcome()} loadingDisabled resizeMode="contain" containStyles={styles.opening} />
    <Touchable
      aria-label={i18n.s('navigation:next')}
      tabIndex={isShown ? 0 : -1}
      style={styles.next}
      onPress={onNext}
    >
      <SvgIcon name="ico-download" size={22} color={Colors.DARKGRAY} rotate={-90} />
    </Touchable>
  </>
);

const Feature = ({ title, text, image }: (typeof FEATURES)[number]) => (
  <>
    <Image source={image()} loadingDisabled resizeMode="contain" containStyles={styles.feature} />
    <Text size={20} weight={800} uppercase align="center" color={Colors.BLUE}>
      {i18n.s(title)}
    </Text>
    <Text size={13} weight={500} align="center" style={styles.words}>
      {i18n.s(text)}
    </Text>
  </>
);

/**
 * A slide must be exactly window.width wide, because show and onScroll convert between offsets and
 * places by that width.
 */
const styles = StyleSheet.create({
  slider: { flex: 1 },
  ring: { flex: 1 },
  slide: { width: window.width, alignItems: 'center', justifyContent: 'center', gap: verticalScale(8) },
  opening: { width: scale(300), height: scale(300) },
  feature: { width: scale(300), height: verticalScale(330), flexShrink: 1 },
  words: { paddingHorizontal: scale(40) },
  next: {
    width: scale(52),
    height: scale(52),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(26),
    backgroundColor: Colors.WHITE,
  },
  dots: { flexDirection: 'row', alignSelf: 'center', gap: scale(8), padding: verticalScale(14) },
  dot: { width: scale(6), height: scale(6), borderRadius: scale(3), backgroundColor: Colors.WHITE },
  active: { backgroundColor: Colors.BLUE },
});
