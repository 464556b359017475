/*
 * Runs one of two loops on a press and shows its duration in whole milliseconds. Both buttons go
 * through `run`, which shows the waiting text, then times the loop between a mark and its stop and
 * stores the result.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { PerformanceMarks } from '~/common/timings';
import { Button, Text } from '~/components/ui';
import { primeLoop, renderLoop } from './benchmarks';

/**
 * Shared by mark and stop, which have to use the same name. One name is enough, since both buttons
 * are disabled during a run.
 */
const NAME = 'jsexec';

/** Measures script and render speed. A run blocks the JavaScript thread. */
export const BenchmarkPane = () => {
  const [result, setResult] = useState('N/A');
  const [isRunning, setRunning] = useState(false);
  const run = (work: () => void) => {
    setRunning(true);
    // "Running..." has to render first.
    setTimeout(() => {
      PerformanceMarks.mark(NAME);
      work();
      setResult(`${Math.round(PerformanceMarks.stop(NAME)!.duration)}ms`);
      setRunning(false);
    }, 50);
  };
  return (
    <View style={styles.pane}>
      <Text size={40} align="center">
        {isRunning ? 'Running...' : result}
      </Text>
      <Button label="Loop Benchmark" disabled={isRunning} onPress={() => run(() => primeLoop(1500))} />
      <Button
        label="Component Render Benchmark"
        disabled={isRunning}
        onPress={() => run(() => renderLoop(3000))}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  pane: { flex: 1, justifyContent: 'center', gap: verticalScale(16), padding: scale(16) },
});
