import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useTranslation } from 'react-i18next';
import { AlertLine } from '../../../common/office/AlertLine';

/** Warns that the order may be a duplicate. */
export function PossibleDuplicateAlert() {
  const { t } = useTranslation();
  return (
    <AlertLine
      color="yellow"
      icon={<IconAlertTriangle size={20} stroke={1.6} />}
      title={t('opsQueue.duplicateWarningTitle')}
    >
      {t('opsQueue.duplicateWarningBody')}
    </AlertLine>
  );
}
