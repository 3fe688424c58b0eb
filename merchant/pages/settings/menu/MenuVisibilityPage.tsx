import { Card, Group, Select, SimpleGrid, Stack, Switch, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { offered } from '../../../../common/office/form/offered';
import { menuSettingsQuery } from '../../../api/settings/menuSettings';
import { roleQueries } from '../../../api/staff/roles';
import { HelpLinksCard } from './HelpLinksCard';
import { MenuSettings } from './MenuSettings';

const GLOBAL = 'global';

/** What the sidebar offers, to everybody or to one role, and in which order. */
export default function MenuVisibilityPage() {
  const { t } = useTranslation();
  const [scope, setScope] = useState(GLOBAL);
  const [isLayout, setIsLayout] = useState(false);
  const rows = useQuery(menuSettingsQuery());
  const roles = offered(useQuery(roleQueries.all()));
  const role = roles.all.find(({ id }) => String(id) === scope) ?? null;

  return (
    <Stack className="crm-page">
      <Group justify="space-between" align="flex-end">
        <div>
          <Title order={1}>{t('settings.menuTitle')}</Title>
          <Text c="dimmed">{t('settings.menuSubtitle')}</Text>
        </div>
        <Group align="flex-end">
          <Select
            searchable
            w={260}
            label={t('settings.menuScope')}
            {...roles.field}
            data={[
              { value: GLOBAL, label: t('settings.menuScopeGlobal') },
              ...roles.all.map(({ id, name_bn, code }) => ({ value: String(id), label: name_bn || code })),
            ]}
            value={scope}
            onChange={(value) => setScope(value ?? GLOBAL)}
          />
          <Switch
            mih="var(--crm-control)"
            styles={{ body: { minHeight: 'inherit', alignItems: 'center' } }}
            label={t('settings.menuEditLayout')}
            checked={isLayout}
            onChange={(event) => setIsLayout(event.currentTarget.checked)}
          />
        </Group>
      </Group>
      <Card>
        <Title order={2} size="h4" mb="xs">
          {t('settings.menuPolicyTitle')}
        </Title>
        <SimpleGrid cols={{ base: 1, sm: 3 }} spacing="xl" fz={13} c="dimmed">
          <div>{t('settings.menuPolicyBody')}</div>
          <div>{t('settings.menuDualGateBody')}</div>
          <div>{t('settings.menuOrderHint')}</div>
        </SimpleGrid>
      </Card>
      <Loaded query={rows}>
        {({ items }) => <MenuSettings rows={items} role={role} isLayout={isLayout} />}
      </Loaded>
      <HelpLinksCard />
    </Stack>
  );
}
