import { Language } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Configuration } from '~/common/configuration';
import { scale } from '~/common/scaling';
import { Image, Images } from '~/components/ui';
import { WebView } from '~/platform/web-view';
import stores from '~/stores';

interface Props {
  /** A path on our website, or an absolute URL. */
  path: string;
  query?: string;
  title: string;
}

/** With this query key the website omits its header and footer. */
const IN_APP = 'app';

function urlOf(path: string, query?: string): string {
  if (path.startsWith('http')) return path;
  const { locale } = stores.states.user;
  const prefix = locale && locale !== Language.English ? `/${locale}` : '';
  return `${Configuration.settings.WEB_BASE_URL}${prefix}${path}?${IN_APP}${query ? `&${query}` : ''}`;
}

/** A page of the website, in the user's language. */
export const SitePage = observer(({ path, query, title }: Props) => {
  const [isLoading, setLoading] = useState(true);
  return (
    <View style={styles.page}>
      <WebView uri={urlOf(path, query)} title={title} style={styles.page} onLoad={() => setLoading(false)} />
      {isLoading && <Image source={Images.loader()} loadingDisabled containStyles={styles.loader} />}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  loader: {
    position: 'absolute',
    alignSelf: 'center',
    top: scale(50),
    width: scale(32),
    height: scale(32),
  },
});
