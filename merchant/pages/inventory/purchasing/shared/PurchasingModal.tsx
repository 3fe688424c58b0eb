import { Modal, type ModalProps } from '@mantine/core';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';

/** A dialog with many fields; it takes the whole screen of a phone. */
export function PurchasingModal(props: ModalProps) {
  const isPhone = useScreenUpTo('phone');
  return <Modal {...props} fullScreen={isPhone} padding={isPhone ? 'md' : 'lg'} />;
}
