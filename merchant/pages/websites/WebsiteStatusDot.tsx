import { Box, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { type MonitoredWebsite, WEBSITE_STATUS_COLORS, websiteStatus } from '../../api/settings/websites';

/** Status of a website, with the reason if it isn't reachable. */
export function WebsiteStatusDot({ site }: { site: MonitoredWebsite }) {
  const { t } = useTranslation();
  const status = websiteStatus(site);
  return (
    <Group gap="0 8px">
      <Group gap={8} wrap="nowrap">
        <Box w={10} h={10} bdrs="50%" bg={WEBSITE_STATUS_COLORS[status]} />
        {t(`websites.${status}`)}
      </Group>
      {status === 'down' && site.last_error && (
        <Text size="sm" c="dimmed" truncate maw={260} title={site.last_error}>
          {site.last_error}
        </Text>
      )}
    </Group>
  );
}
