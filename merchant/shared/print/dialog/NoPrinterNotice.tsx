import { Alert, Anchor } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { ShowIfPermitted } from '../../../frame/Gates';

/** The phone app can only print the service's PDF, which is only available for designed templates. */
export function NoPrinterNotice({ hasPdf }: { hasPdf: boolean }) {
  const { t } = useTranslation();
  return (
    <Alert color="blue">
      {t(hasPdf ? 'orders.print.appPdfHint' : 'orders.print.appNeedsTemplate')}{' '}
      {!hasPdf && (
        <ShowIfPermitted code="action.settings.print_templates.manage">
          <Anchor component={Link} to="/settings/print-templates?tab=gallery" fz="inherit">
            {t('nav.settingsPrintTemplates')}
          </Anchor>
        </ShowIfPermitted>
      )}
    </Alert>
  );
}
