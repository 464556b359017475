import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import {
  ActionSheet,
  AlertBox,
  BadgeSheet,
  BaseStyles,
  BottomPopup,
  Button,
  Colors,
  Image,
  Images,
  Modal,
  ModalAnchor,
  scale,
  Text,
} from '~/components/ui';
import { BottomSheetUI } from '~/components/ui/sheets';
import { Section } from './Section';

interface DialogProps {
  visible: boolean;
  onClose: () => void;
}

/** A button that opens one dialog. */
function Opener({ name, dialog }: { name: string; dialog: (props: DialogProps) => ReactNode }) {
  const [visible, setVisible] = useState(false);
  return (
    <>
      <Button size="sm" type="blue-stroke" label={name} onPress={() => setVisible(true)} />
      {dialog({ visible, onClose: () => setVisible(false) })}
    </>
  );
}

const words = (
  <View style={[BaseStyles.p16, BaseStyles.bgWhite]}>
    <Text type="body">Bring a white and a dark shirt. We play on courts 3 and 4.</Text>
  </View>
);

const LeaveAlert = ({ onClose, ...rest }: DialogProps) => (
  <AlertBox
    {...rest}
    onClose={onClose}
    title="Leave this meet?"
    description="Your place goes to the next player on the waitlist."
    buttons={[
      { key: 'stay', text: i18n.s('common:cancel'), textColor: Colors.DARKGRAY, action: onClose },
      { key: 'leave', text: i18n.s('common:leave'), textColor: Colors.RED, action: onClose },
    ]}
  />
);

const MeetActions = ({ visible, onClose }: DialogProps) => (
  <ActionSheet
    visible={visible}
    onClose={onClose}
    title="Thursday Night Doubles"
    options={[
      { text: i18n.s('common:share'), icon: 'ico-share', action: onClose },
      { text: i18n.s('common:edit'), icon: 'ico-pen-stroke', action: onClose },
      { text: i18n.s('settings:notifications'), icon: 'ico-bell', selected: true, action: onClose },
      { text: i18n.s('common:delete'), icon: 'ico-cancel', textColor: Colors.RED, action: onClose },
    ]}
  />
);

const Popup = (props: DialogProps) => (
  <BottomPopup
    {...props}
    title={i18n.s('common:details')}
    headerCta={{ text: i18n.s('common:save'), action: props.onClose }}
    content={words}
  />
);

const Sheet = ({ visible, onClose }: DialogProps) =>
  visible && (
    <BottomSheetUI useModal scrollable snapPoints={['40%', '80%']} onClose={onClose}>
      {words}
    </BottomSheetUI>
  );

const LevelSheet = ({ visible, onClose }: DialogProps) => (
  <Modal label="Example" isVisible={visible} onRequestClose={onClose} anchor={ModalAnchor.Bottom}>
    <BadgeSheet
      badgeSize={80}
      badge={
        <Image source={Images.grayAvatar()} loadingDisabled style={{ width: scale(80), height: scale(80) }} />
      }
      footer={<Button label={i18n.s('common:save')} onPress={onClose} />}
    >
      {words}
    </BadgeSheet>
  </Modal>
);

export const Dialogs = () => (
  <Section title="Dialogs" row>
    <Opener name="AlertBox" dialog={LeaveAlert} />
    <Opener name="ActionSheet" dialog={MeetActions} />
    <Opener name="BottomPopup" dialog={Popup} />
    <Opener
      name="Modal, centre"
      dialog={({ visible, onClose }) => (
        <Modal label="Example" isVisible={visible} onRequestClose={onClose}>
          {words}
        </Modal>
      )}
    />
    <Opener
      name="Modal, bottom"
      dialog={({ visible, onClose }) => (
        <Modal label="Example" isVisible={visible} onRequestClose={onClose} anchor={ModalAnchor.Bottom}>
          {words}
        </Modal>
      )}
    />
    <Opener
      name="Modal, loading"
      dialog={({ visible, onClose }) => (
        <Modal label="Example" loading isVisible={visible} onRequestClose={onClose} />
      )}
    />
    <Opener name="BottomSheetUI" dialog={Sheet} />
    <Opener name="BadgeSheet" dialog={LevelSheet} />
  </Section>
);
