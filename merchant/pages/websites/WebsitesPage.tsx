import { ActionIcon, Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { websitesQuery } from '../../api/settings/websites';
import { useAuthStore } from '../../frame/session';
import { AddWebsiteDialog } from './AddWebsiteDialog';
import { WebsiteTable } from './WebsiteTable';

const EVERY_MINUTE = 60_000;
const MANAGING_ROLES = ['founder', 'owner', 'admin'];

/** Monitors whether the company's websites are reachable. */
export default function WebsitesPage() {
  const { t } = useTranslation();
  const [isAdding, dialog] = useDisclosure();
  const websites = useQuery({ ...websitesQuery(), refetchInterval: EVERY_MINUTE });
  const hasPermission = useAuthStore(
    ({ claims, permissions }) =>
      permissions.has('feature.websites.manage') || MANAGING_ROLES.includes(claims?.role ?? ''),
  );
  const canManage = hasPermission || websites.data?.can_manage === true;
  return (
    <Stack className="crm-page">
      <PageHead title={t('websites.title')} note={t('websites.subtitle')}>
        <ActionIcon
          size="lg"
          aria-label={t('websites.refresh')}
          loading={websites.isFetching}
          onClick={() => void websites.refetch()}
        >
          <IconRefresh size={18} stroke={1.6} />
        </ActionIcon>
        {canManage && (
          <Button variant="filled" onClick={dialog.open}>
            {t('websites.add')}
          </Button>
        )}
      </PageHead>
      <PageCard>
        <Loaded query={websites}>
          {({ results }) => <WebsiteTable sites={results} canManage={canManage} />}
        </Loaded>
      </PageCard>
      <AddWebsiteDialog opened={isAdding} onClose={dialog.close} />
    </Stack>
  );
}
