/*
 * Puts the controls that cancel or finish a draft around whatever list it is given. As an observer
 * it renders again when the picks or the busy state change, so the first pick turns the skip text
 * into finish and replaces the hint with the send button. Header and footer call the same
 * draft.finish, which chooses between skipping, sending and asking first.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, Footer, Header } from '~/components/ui';
import { GiveUserKudoPopupComponent } from './GiveUserKudoPopupComponent';
import type { KudosDraft } from './KudosDraft';

interface Props {
  draft: KudosDraft;
  /** In place of the button until somebody is picked. */
  hint?: ReactNode;
  children: ReactNode;
}

/** The header, footer and picker around a list of players. */
export const GiveKudosFrame = observer(({ draft, hint, children }: Props) => {
  // Clearing the last pick makes this false again, which brings back the skip text and the hint.
  const hasPicks = draft.picks.length > 0;
  return (
    <View style={styles.page}>
      <Header
        title={i18n.s('GiveKudosOverlay:give_kudos')}
        left={{ text: i18n.s('common:cancel'), textColor: Colors.DARKGRAY, onPress: draft.cancel }}
        right={{
          text: i18n.s(hasPicks ? 'GiveKudosOverlay:finish' : 'common:skip'),
          textColor: hasPicks ? Colors.BLUE : Colors.DARKGRAY,
          onPress: draft.finish,
        }}
      />
      <View style={styles.page}>{children}</View>
      {hasPicks ? (
        <Footer>
          <Button
            label={i18n.s('GiveKudosOverlay:give_kudos_btn')}
            iconLeft="ico-victory"
            isBusy={draft.send.isBusy}
            onPress={draft.finish}
          />
        </Footer>
      ) : (
        hint
      )}
      <GiveUserKudoPopupComponent draft={draft} />
    </View>
  );
});

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
