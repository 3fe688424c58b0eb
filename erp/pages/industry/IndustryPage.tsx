import { Alert, Stack, Tabs } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { industryQueries } from '../../api/administration/industry';
import { useTranslation } from '../../frame/useTranslation';
import { Packs } from './packs/Packs';
import { PosClosings } from './pos-closings/PosClosings';

/** Settings for an industry, and the daily closings of cash registers. */
export default function IndustryPage() {
  const { t } = useTranslation();
  const mayManage = useQuery(industryQueries.mayManage());
  return (
    <Stack className="erp-page">
      <PageHead title={t('industry.page.title')} note={t('industry.page.description')} />
      <Loaded query={mayManage}>
        {(isAllowed) =>
          isAllowed ? (
            <PageCard title={t('industry.page.title')}>
              <Tabs defaultValue="packs">
                <Tabs.List mb="md">
                  <Tabs.Tab value="packs">{t('industry.tabs.packs')}</Tabs.Tab>
                  <Tabs.Tab value="pos">{t('industry.tabs.pos')}</Tabs.Tab>
                </Tabs.List>
                <Tabs.Panel value="packs">
                  <Packs />
                </Tabs.Panel>
                <Tabs.Panel value="pos">
                  <PosClosings />
                </Tabs.Panel>
              </Tabs>
            </PageCard>
          ) : (
            <Alert color="red" title={t('industry.permissionDeniedTitle')}>
              {t('industry.permissionDeniedDescription')}
            </Alert>
          )
        }
      </Loaded>
    </Stack>
  );
}
