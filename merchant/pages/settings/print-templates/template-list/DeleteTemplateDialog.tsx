import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { type PrintTemplate, printTemplateChanges } from '../../../../api/print/printTemplates';

interface DeleteTemplateDialogProps {
  template: PrintTemplate | null;
  onClose(): void;
}

export function DeleteTemplateDialog({ template, onClose }: DeleteTemplateDialogProps) {
  const { t } = useTranslation();
  return (
    <Modal
      opened={template !== null}
      onClose={onClose}
      title={t('common.delete')}
      size={420}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
    >
      {template && <Question template={template} onClose={onClose} />}
    </Modal>
  );
}

function Question({ template, onClose }: { template: PrintTemplate; onClose(): void }) {
  const { t } = useTranslation();
  const remove = useChange(printTemplateChanges.remove, { onDone: onClose });
  return (
    <Stack>
      <Text size="sm">{t('settings.printTemplatesDeleteConfirm', { name: template.name })}</Text>
      <FailureAlert title={t('common.error')} error={remove.error} />
      <Group justify="flex-end" gap="xs">
        <Button data-autofocus onClick={onClose}>
          {t('common.cancel')}
        </Button>
        <Button
          variant="filled"
          color="red"
          loading={remove.isPending}
          onClick={() => remove.press({ id: template.id })}
        >
          {t('common.delete')}
        </Button>
      </Group>
    </Stack>
  );
}
