import { SimpleGrid, Stack, Title } from '@mantine/core';
import IconAddressBook from '@tabler/icons-react/icons/IconAddressBook';
import IconChartBar from '@tabler/icons-react/icons/IconChartBar';
import IconLayoutGrid from '@tabler/icons-react/icons/IconLayoutGrid';
import IconShoppingCart from '@tabler/icons-react/icons/IconShoppingCart';
import { useTranslation } from 'react-i18next';
import { HomeQuickLink } from './HomeQuickLink';
import { useEntryAccess } from './useEntryAccess';

const LINKS = [
  { entry: 'analytics', to: '/analytics', label: 'home.linkAnalytics', icon: IconChartBar },
  {
    entry: 'dashboardBuilder',
    to: '/analytics/dashboard-builder',
    label: 'home.linkDashboardBuilder',
    icon: IconLayoutGrid,
  },
  { entry: 'orders', to: '/orders', label: 'home.linkOrders', icon: IconShoppingCart },
  { entry: 'contacts', to: '/contacts', label: 'home.linkContacts', icon: IconAddressBook },
] as const;

export function HomeQuickLinks() {
  const { t } = useTranslation();
  const { isOpen } = useEntryAccess();
  const open = LINKS.filter(({ entry }) => isOpen(entry));
  if (open.length === 0) return null;
  return (
    <Stack component="nav" gap="sm" aria-label={t('home.quickLinks')}>
      <Title order={2} size="h4">
        {t('home.quickLinks')}
      </Title>
      <SimpleGrid cols={{ base: 1, sm: 2, lg: 4 }} spacing="sm" verticalSpacing="sm">
        {open.map(({ to, label, icon }) => (
          <HomeQuickLink key={to} to={to} label={t(label)} icon={icon} />
        ))}
      </SimpleGrid>
    </Stack>
  );
}
