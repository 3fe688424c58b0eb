import { Alert, Anchor, Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconExternalLink from '@tabler/icons-react/icons/IconExternalLink';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../common/office/PageHead';
import { functionQueries } from '../../../api/settings/functionController';
import { ACCOUNT_BASE } from '../../../frame/addresses';
import { FoundersOnly } from '../../../frame/Gates';
import { Notice } from '../shared/Notice';
import { FunctionCatalog } from './FunctionCatalog';
import { StatusHistory } from './StatusHistory';

/** The account hub has the same page for the whole platform. */
const HUB_PAGE_URL = `${ACCOUNT_BASE.replace(/\/+$/, '')}/settings/function-controller`;

export default function FunctionControllerPage() {
  const { t } = useTranslation();
  return (
    <FoundersOnly hint={t('functionController.foundersOnly')}>
      <FunctionController />
    </FoundersOnly>
  );
}

/** Releases functions to all users, or to the platform's own staff first. */
function FunctionController() {
  const { t } = useTranslation();
  const [isHistory, history] = useDisclosure();
  const catalog = useQuery(functionQueries.catalog());
  return (
    <Stack className="crm-page">
      <PageHead title={t('functionController.title')} note={t('functionController.subtitle')}>
        <Button onClick={history.open}>{t('functionController.historyTitle')}</Button>
      </PageHead>
      {catalog.data?.account_sync_enabled && (
        <Notice
          color="blue"
          title={t('functionController.accountSotTitle')}
          text={t('functionController.accountSotBody')}
        >
          <Anchor inherit href={HUB_PAGE_URL} target="_blank" rel="noreferrer">
            {t('functionController.accountSotLink')} <IconExternalLink size={13} stroke={1.6} />
          </Anchor>
        </Notice>
      )}
      <Notice
        color="violet"
        title={t('functionController.policyTitle')}
        text={t('functionController.policyBody')}
      />
      <Notice
        color="blue"
        title={t('functionController.scopeTitle')}
        text={t('functionController.scopeBody')}
      />
      <Loaded query={catalog} failedTitle={t('functionController.loadError')}>
        {({ items }) =>
          items.length === 0 ? (
            <Alert color="yellow" title={t('functionController.emptyTitle')}>
              {t('functionController.emptyBody')}
            </Alert>
          ) : (
            <FunctionCatalog items={items} />
          )
        }
      </Loaded>
      <StatusHistory opened={isHistory} onClose={history.close} />
    </Stack>
  );
}
