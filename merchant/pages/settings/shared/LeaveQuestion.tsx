import { useEffect, useEffectEvent, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';

interface LeaveQuestionProps {
  isDirty: boolean;
  /** Discards the unsaved changes. */
  onLeave?(): void;
}

/** Asks for confirmation before a link leaves a page with unsaved changes. */
export function LeaveQuestion({ isDirty, onLeave }: LeaveQuestionProps) {
  const { t } = useTranslation();
  const mayLeave = useRef(false);
  const discard = useEffectEvent(() => onLeave?.());

  useEffect(() => {
    if (!isDirty) return;
    mayLeave.current = false;
    function confirmLeaving(event: MouseEvent) {
      const link = (event.target as Element).closest('a');
      const opensNewTab = event.ctrlKey || event.metaKey || event.shiftKey || link?.target === '_blank';
      if (!link?.href || link.download || opensNewTab || mayLeave.current) return;
      event.preventDefault();
      event.stopPropagation();
      const leave = () => {
        mayLeave.current = true;
        discard();
        link.click();
      };
      openConfirmDialog(t('settings.designer.unsavedBody'), leave, {
        title: t('settings.designer.unsavedTitle'),
        confirm: t('settings.designer.leave'),
        cancel: t('settings.designer.stay'),
      });
    }
    addEventListener('click', confirmLeaving, true);
    return () => removeEventListener('click', confirmLeaving, true);
  }, [isDirty, t]);

  return null;
}
