import { Modal, type ModalProps } from '@mantine/core';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';

/** A dialog for large forms, which is full-screen on phones. */
export function PurchasingModal(props: ModalProps) {
  const isPhone = useScreenUpTo('phone');
  return <Modal {...props} fullScreen={isPhone} padding={isPhone ? 'md' : 'lg'} />;
}
