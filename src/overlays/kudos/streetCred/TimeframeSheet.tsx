/*
 * Adds a row of timeframes and a loading pane to the street cred sheet. Choosing a timeframe goes
 * straight to the loader, a changed filter reaches it through reload, and the pane hands the
 * loaded value to the subclass's renderFigures.
 */
import type { Sport } from 'contract';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoaderPane } from '~/components/loading';
import { scale, TextFilters } from '~/components/ui';
import type { TimeframeLoader } from '../TimeframeLoader';
import { StreetCredSheet } from './StreetCredSheet';

/** A street cred sheet whose figures belong to a timeframe. */
export abstract class TimeframeSheet<Value> extends StreetCredSheet {
  protected abstract readonly loader: TimeframeLoader<Value>;
  protected abstract readonly skeleton: ReactNode;

  protected abstract renderFigures(value: Value, sport: Sport): ReactNode;

  protected reload() {
    return this.loader.reload();
  }

  /**
   * Becoming active asks for the figures again, but not while a load is running, such as the one
   * that the reaction in init has just started.
   */
  override async onActive() {
    if (this.sport && !this.loader.isLoading) await this.loader.load();
  }

  protected renderBody(sport: Sport) {
    const { loader } = this;
    return (
      <>
        <View>
          <TextFilters
            options={loader.timeframes}
            initialValue={loader.timeframe.value}
            onSelect={loader.select}
            textSize={13}
            style={styles.timeframes}
          />
        </View>
        <LoaderPane loader={loader} skeleton={this.skeleton}>
          {(value) => this.renderFigures(value, sport)}
        </LoaderPane>
      </>
    );
  }
}

const styles = StyleSheet.create({ timeframes: { paddingHorizontal: scale(8) } });
