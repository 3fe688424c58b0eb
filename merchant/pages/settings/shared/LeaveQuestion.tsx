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
  const giveUp = useEffectEvent(() => onLeave?.());

  useEffect(() => {
    if (!isDirty) return;
    mayLeave.current = false;
    function ask(event: MouseEvent) {
      const link = (event.target as Element).closest('a');
      const opensElsewhere = event.ctrlKey || event.metaKey || event.shiftKey || link?.target === '_blank';
      if (!link?.href || link.download || opensElsewhere || mayLeave.current) return;
      event.preventDefault();
      event.stopPropagation();
      const leave = () => {
        mayLeave.current = true;
        giveUp();
        link.click();
      };
      openConfirmDialog(t('settings.designer.unsavedBody'), leave, {
        title: t('settings.designer.unsavedTitle'),
        confirm: t('settings.designer.leave'),
        cancel: t('settings.designer.stay'),
      });
    }
    addEventListener('click', ask, true);
    return () => removeEventListener('click', ask, true);
  }, [isDirty, t]);

  return null;
}
