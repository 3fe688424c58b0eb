import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useTranslation } from 'react-i18next';
import { NoticeLine } from '../../../common/office/NoticeLine';

/** Warns that the customer may have ordered the same twice. */
export function PossibleDuplicateAlert() {
  const { t } = useTranslation();
  return (
    <NoticeLine
      color="yellow"
      icon={<IconAlertTriangle size={20} stroke={1.6} />}
      title={t('opsQueue.duplicateWarningTitle')}
    >
      {t('opsQueue.duplicateWarningBody')}
    </NoticeLine>
  );
}
