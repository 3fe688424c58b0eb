import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';

/** Asks before a link leads away from a long form that is not saved. */
export function LeaveQuestion({ isDirty }: { isDirty: boolean }) {
  const { t } = useTranslation();
  const mayLeave = useRef(false);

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
        link.click();
      };
      openConfirmDialog(t('settings.designer.unsavedBody'), leave, {
        title: t('settings.designer.unsavedTitle'),
        confirm: t('settings.designer.leave'),
      });
    }
    addEventListener('click', ask, true);
    return () => removeEventListener('click', ask, true);
  }, [isDirty, t]);

  return null;
}
