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
  /** Of the site, or the whole address of another one. */
  path: string;
  query?: string;
  title: string;
}

/** With this word in the query, the site leaves its own frame away. */
const IN_APP = 'app';

function addressOf(path: string, query?: string): string {
  if (path.startsWith('http')) return path;
  const { locale } = stores.states.user;
  const prefix = locale && locale !== Language.English ? `/${locale}` : '';
  return `${Configuration.settings.WEB_BASE_URL}${prefix}${path}?${IN_APP}${query ? `&${query}` : ''}`;
}

/** A page of the site, in the person's language. */
export const SitePage = observer(({ path, query, title }: Props) => {
  const [isLoading, setLoading] = useState(true);
  return (
    <View style={styles.page}>
      <WebView
        uri={addressOf(path, query)}
        title={title}
        style={styles.page}
        onLoad={() => setLoading(false)}
      />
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
