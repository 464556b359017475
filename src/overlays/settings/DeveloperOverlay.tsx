/*
 * Shows the developer panes as tabs above a pager. Both get the same keys, the same active pane
 * and the same handler, so a change from either one ends in `pane` and moves the other along.
 */
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { Header, Tabs } from '~/components/ui';
import { Pager } from '~/components/ui/tabs/Pager';
import { BenchmarkPane } from './developer/BenchmarkPane';
import { DiagPane } from './developer/DiagPane';
import { SandboxPane } from './developer/SandboxPane';
import { TimingsPane } from './developer/TimingsPane';

/**
 * The one place where panes are registered: the Pane type and KEYS derive from it, and the order
 * here is the order of the tabs. A new entry does not compile until TITLES has a text for it.
 */
const PANES = { diag: DiagPane, timings: TimingsPane, benchmark: BenchmarkPane, sandbox: SandboxPane };
type Pane = keyof typeof PANES;
/**
 * Object.keys returns plain strings; the cast holds because PANES is a literal with just these
 * keys.
 */
const KEYS = Object.keys(PANES) as Pane[];
const TITLES: Record<Pane, string> = {
  diag: 'Diagnostics',
  timings: 'Timings',
  benchmark: 'Benchmark',
  sandbox: 'Sandbox',
};

/** Developer tools. Their texts are not translated. */
export default class DeveloperOverlay extends BaseOverlay {
  @observable accessor pane: Pane = 'diag';

  private readonly onChangeTab = (pane: Pane) => (this.pane = pane);

  private readonly renderPane = (key: Pane) => {
    // The capital letter matters, since JSX takes a lowercase name for a built-in element.
    const Content = PANES[key];
    return <Content />;
  };

  override template() {
    return (
      <View style={styles.page}>
        <Header
          title="Developer"
          shadowless
          left={{ icon: 'ico-long-left-arrow', label: i18n.s('kit:back'), onPress: this.close }}
        />
        <Tabs
          tabs={KEYS.map((key) => ({ key, label: TITLES[key] }))}
          active={this.pane}
          onSelect={this.onChangeTab}
        />
        <Pager keys={KEYS} active={this.pane} onSelect={this.onChangeTab} renderPane={this.renderPane} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
