import { Stack, Tabs } from '@mantine/core';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { useTranslation } from '../../frame/useTranslation';
import { AuditLog } from './AuditLog';
import { VoidedAndReversed } from './VoidedAndReversed';

/** The audit log, and the voided and reversed documents. */
export default function AuditPage() {
  const { t } = useTranslation();
  return (
    <Stack>
      <PageHead title={t('audit.page.title')} note={t('audit.page.description')} />
      <PageCard>
        <Tabs defaultValue="log">
          <Tabs.List mb="md">
            <Tabs.Tab value="log">{t('audit.tabs.auditLog')}</Tabs.Tab>
            <Tabs.Tab value="voided">{t('audit.tabs.voidedReversed')}</Tabs.Tab>
          </Tabs.List>
          <Tabs.Panel value="log">
            <AuditLog />
          </Tabs.Panel>
          <Tabs.Panel value="voided">
            <VoidedAndReversed />
          </Tabs.Panel>
        </Tabs>
      </PageCard>
    </Stack>
  );
}
