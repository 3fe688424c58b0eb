import { Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { FactLine } from '../../../common/office/FactLine';
import { gatewayQueries } from '../../api/administration/gateway';
import { useTranslation } from '../../frame/useTranslation';
import { useCurrentUser } from './useCurrentUser';

export function AboutSection() {
  const { t } = useTranslation();
  const { tenant, module } = useCurrentUser();
  return (
    <Stack>
      <Text c="dimmed">{t('settings.about.description')}</Text>
      <Loaded query={useQuery(gatewayQueries.me())}>
        {() => (
          <div>
            <FactLine label={t('settings.about.version')}>Brimvale ERP · v1.0</FactLine>
            <FactLine label={t('settings.about.tenant')}>{tenant || '—'}</FactLine>
            <FactLine label={t('settings.about.module')}>{module || '—'}</FactLine>
          </div>
        )}
      </Loaded>
    </Stack>
  );
}
