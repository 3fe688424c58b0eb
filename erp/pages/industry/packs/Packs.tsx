import { Alert, Badge, Button, Card, Group, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { showSuccessToast } from '../../../../common/office/toasts';
import { companyQueries } from '../../../api/administration/companies';
import { industryChanges, industryQueries } from '../../../api/administration/industry';
import { useSession } from '../../../frame/session';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { useRowChange } from '../../../shared/useRowChange';

export function Packs() {
  const { t, i18n } = useTranslation();
  const companyId = useSession((session) => session.companyId) ?? 0;
  const packs = useQuery(industryQueries.packs());
  const company = useQuery(companyQueries.detail(companyId));
  const apply = useRowChange(industryChanges.applyIndustryPack, {
    onDone: ({ message, pack }) =>
      showSuccessToast(message ?? t('industry.notifications.packApplied', { pack })),
  });

  return (
    <Loaded query={[packs, company]} failedTitle={t('industry.packs.loadErrorTitle')}>
      {([all, { settings }]) => {
        const current = typeof settings.industry_pack === 'string' ? settings.industry_pack : null;
        return (
          <Stack>
            {current && (
              <Alert color="teal" title={t('industry.packs.currentPackTitle')}>
                <Badge>{current}</Badge>
              </Alert>
            )}
            {all.length === 0 && (
              <EmptyState title={t('industry.packs.emptyTitle')}>
                {t('industry.packs.emptyDescription')}
              </EmptyState>
            )}
            {all.map(({ code, label, label_bn, ind_ref, emphasized_modules }) => {
              const name = i18n.language === 'bn' ? label_bn : label;
              return (
                <Card key={code} component="article">
                  <Group justify="space-between" wrap="nowrap">
                    <div>
                      <Title order={3} size="h4">
                        {name} ({code})
                      </Title>
                      <Text size="sm">
                        {name} · {ind_ref}
                      </Text>
                      <Text size="sm" c="dimmed">
                        {t('industry.packs.emphasizedModules')}: {emphasized_modules.join(', ') || '—'}
                      </Text>
                    </div>
                    <Button
                      style={{ flexShrink: 0 }}
                      disabled={code === current || apply.isPending}
                      loading={apply.pending === code}
                      onClick={() => apply.press(code)}
                    >
                      {t(code === current ? 'industry.packs.appliedButton' : 'industry.packs.applyButton')}
                    </Button>
                  </Group>
                </Card>
              );
            })}
          </Stack>
        );
      }}
    </Loaded>
  );
}
