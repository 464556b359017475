import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { Text } from '~/components/ui';

function isPrime(number: number): boolean {
  for (let divisor = 2; divisor * divisor <= number; divisor++) if (number % divisor === 0) return false;
  return true;
}

/** Tests primes and copies a growing list through JSON, so the time is quadratic in `count`. */
export function primeLoop(count: number): void {
  const results: boolean[] = [];
  for (let number = 2; number < count; number++) {
    results.push(isPrime(number));
    JSON.parse(JSON.stringify(results));
  }
}

/** Creates the elements of a small view repeatedly, without mounting them. */
export function renderLoop(count: number): void {
  for (let turn = 2; turn < count; turn++) Intro();
}

const Intro = () => (
  <View style={styles.page}>
    <Text size={20} style={styles.title}>
      Welcome
    </Text>
    <Text color={Colors.DARKGRAY} style={styles.title}>
      This view is created but never mounted.
    </Text>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.LIGHTBLUE },
  title: { textAlign: 'center' },
});
