import { Alert } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useTranslation } from 'react-i18next';

/** Warns that the customer may have ordered the same twice. */
export function PossibleDuplicateAlert() {
  const { t } = useTranslation();
  return (
    <Alert
      color="yellow"
      icon={<IconAlertTriangle stroke={1.6} />}
      title={t('opsQueue.duplicateWarningTitle')}
    >
      {t('opsQueue.duplicateWarningBody')}
    </Alert>
  );
}
