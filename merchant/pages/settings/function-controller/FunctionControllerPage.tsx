import { Alert, Anchor, Button, Group, Stack, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconExternalLink from '@tabler/icons-react/icons/IconExternalLink';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { functionQueries } from '../../../api/settings/functionController';
import { ACCOUNT_BASE } from '../../../frame/addresses';
import { FoundersOnly } from '../../../frame/Gates';
import { FunctionCatalog } from './FunctionCatalog';
import { StatusHistory } from './StatusHistory';

/** The account hub has the same page for the whole platform. */
const IN_HUB = `${ACCOUNT_BASE.replace(/\/+$/, '')}/settings/function-controller`;

export default function FunctionControllerPage() {
  const { t } = useTranslation();
  return (
    <FoundersOnly hint={t('functionController.foundersOnly')}>
      <FunctionController />
    </FoundersOnly>
  );
}

/** Releases functions to everybody, or to the platform's own staff first. */
function FunctionController() {
  const { t } = useTranslation();
  const [isHistory, history] = useDisclosure();
  const catalog = useQuery(functionQueries.catalog());
  return (
    <Stack className="crm-page">
      <Group justify="space-between">
        <div>
          <Title order={1}>{t('functionController.title')}</Title>
          <Text c="dimmed">{t('functionController.subtitle')}</Text>
        </div>
        <Button onClick={history.open}>{t('functionController.historyTitle')}</Button>
      </Group>
      {catalog.data?.account_sync_enabled && (
        <Alert color="blue" title={t('functionController.accountSotTitle')}>
          {t('functionController.accountSotBody')}{' '}
          <Anchor inherit href={IN_HUB} target="_blank" rel="noreferrer">
            {t('functionController.accountSotLink')} <IconExternalLink size={13} stroke={1.6} />
          </Anchor>
        </Alert>
      )}
      <Alert color="violet" title={t('functionController.policyTitle')}>
        {t('functionController.policyBody')}
      </Alert>
      <Alert color="blue" title={t('functionController.scopeTitle')}>
        {t('functionController.scopeBody')}
      </Alert>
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
