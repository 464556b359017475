import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, Footer, LinkButton, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { ActivityManagerModel } from './ActivityManagerModel';

const Notice = ({ text }: { text: string }) => (
  <Text size={13} weight={700} align="center" color={Colors.DARKRED}>
    {i18n.s(text)}
  </Text>
);

function contentOf(model: ActivityManagerModel) {
  const { invalidContext, submissionPermission } = model;
  if (invalidContext) return <Notice text={`dupr:invalid_context.${invalidContext}`} />;
  if (submissionPermission === 'non-admin') return <Notice text="dupr:matches.submission.non-admin" />;
  if (submissionPermission === 'request')
    return (
      <>
        <Notice text="dupr:matches.submission.approval" />
        <LinkButton
          label={i18n.s('common:request_access')}
          onPress={() => void stores.services.navigation.post('/overlays/help/send-feedback/other')}
          style={styles.link}
        />
      </>
    );
  return (
    model.canSubmit && (
      <Button label={i18n.s('dupr:submit_matches')} onPress={() => (model.showConfirmSubmit = true)} />
    )
  );
}

/** The submit button, or the reason why there is none. */
export const SubmissionFooter = observer(({ model }: { model: ActivityManagerModel }) => {
  const content = contentOf(model);
  return content ? <Footer style={styles.footer}>{content}</Footer> : null;
});

const styles = StyleSheet.create({
  footer: { minHeight: verticalScale(56) },
  link: { alignSelf: 'center' },
});
