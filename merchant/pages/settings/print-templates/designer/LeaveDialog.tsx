import { Button, Group, Modal, Text } from '@mantine/core';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { PrintTemplate } from '../../../../api/print/printTemplates';
import { startEditing } from './editing';
import { useDesign, useDesignEditor } from './useDesign';

/** Asks before a link leads away from unsaved work. */
export function LeaveDialog({ template }: { template: PrintTemplate }) {
  const { t } = useTranslation();
  const { store } = useDesignEditor();
  const isDirty = useDesign((editing) => editing.isDirty);
  const [link, setLink] = useState<HTMLAnchorElement | null>(null);
  const mayLeave = useRef(false);

  useEffect(() => {
    if (!isDirty) return;
    function ask(event: MouseEvent) {
      const pressed = (event.target as Element).closest('a');
      const opensElsewhere = event.ctrlKey || event.metaKey || event.shiftKey || pressed?.target === '_blank';
      if (!pressed?.href || pressed.download || opensElsewhere || mayLeave.current) return;
      event.preventDefault();
      event.stopPropagation();
      setLink(pressed);
    }
    function warn(event: BeforeUnloadEvent) {
      if (!mayLeave.current) event.preventDefault();
    }
    addEventListener('click', ask, true);
    addEventListener('beforeunload', warn);
    return () => {
      removeEventListener('click', ask, true);
      removeEventListener('beforeunload', warn);
    };
  }, [isDirty]);

  function leave() {
    mayLeave.current = true;
    // The page may still be here while the next one is loaded.
    store.setState(startEditing(template));
    setLink(null);
    link?.click();
  }

  return (
    <Modal
      opened={link !== null}
      onClose={() => setLink(null)}
      title={t('settings.designer.unsavedTitle')}
      size={420}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
    >
      <Text size="sm">{t('settings.designer.unsavedBody')}</Text>
      <Group justify="flex-end" gap="xs" mt="lg">
        <Button data-autofocus onClick={() => setLink(null)}>
          {t('settings.designer.stay')}
        </Button>
        <Button variant="filled" color="red" onClick={leave}>
          {t('settings.designer.leave')}
        </Button>
      </Group>
    </Modal>
  );
}
