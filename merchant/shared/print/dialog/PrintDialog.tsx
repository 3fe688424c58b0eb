import { Modal } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { saveBlob } from '../../../../common/office/saveBlob';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { drawPdf } from '../../../api/print/printPdf';
import classes from './dialog.module.css';
import { PrintForm } from './PrintForm';
import type { ChosenTemplates } from './useTemplateChoice';

export interface PrintDialogProps {
  opened: boolean;
  onClose(): void;
  orderIds: readonly number[];
}

export default function PrintDialog({ opened, onClose, orderIds }: PrintDialogProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const [picked, setPicked] = useState<ChosenTemplates>({});
  const [showsPreview, setShowsPreview] = useState(false);
  // Kept here, so that the file is also saved if the dialog has been closed.
  const pdf = useChange(drawPdf, {
    onDone: (file, { templateName, orderIds: printed }) =>
      saveBlob(file, `${templateName}-bulk-${printed.length}.pdf`),
  });
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      title={t('orders.print.title')}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
      size={780}
      fullScreen={isPhone}
      classNames={{ content: classes.content, body: classes.body }}
    >
      <PrintForm
        orderIds={orderIds}
        picked={picked}
        onPick={setPicked}
        showsPreview={showsPreview}
        onShowPreview={setShowsPreview}
        pdf={pdf}
        onClose={onClose}
      />
    </Modal>
  );
}
