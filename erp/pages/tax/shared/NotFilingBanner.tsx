import { Alert } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useTranslation } from '../../../frame/useTranslation';
import classes from './NotFilingBanner.module.css';

/** Warns that a worksheet isn't a filed return. */
export function NotFilingBanner() {
  const { t } = useTranslation();
  return (
    <Alert
      className={classes.banner}
      icon={<IconAlertTriangle size={20} stroke={1.6} />}
      title={t('tax.notFilingBanner.title')}
    >
      {t('tax.notFilingBanner.line1')} {t('tax.notFilingBanner.line2')}. {t('tax.notFilingBanner.line3')}
    </Alert>
  );
}
