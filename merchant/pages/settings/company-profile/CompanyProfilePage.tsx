import { Card, Group, Stack, Switch, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { companyChanges, companyProfileQuery } from '../../../api/settings/company';
import { CompanyDetailsForm } from './CompanyDetailsForm';
import { CompanyIdentity } from './CompanyIdentity';

/** Who the company is, for its customers and on its papers. */
export default function CompanyProfilePage() {
  const { t } = useTranslation();
  const profile = useQuery(companyProfileQuery());
  const setActive = useChange(companyChanges.setActive);
  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('settings.companyProfile.title')}</Title>
        <Text c="dimmed">{t('settings.companyProfile.description')}</Text>
      </div>
      <Loaded query={profile}>
        {(company) => {
          const active = setActive.pending ?? company.active;
          return (
            <>
              <CompanyIdentity company={company} />
              <CompanyDetailsForm company={company} />
              <Card>
                <Group justify="space-between">
                  <Switch
                    label={t(active ? 'settings.companyProfile.active' : 'settings.companyProfile.inactive')}
                    checked={active}
                    disabled={setActive.isPending}
                    onChange={(event) => setActive.press(event.currentTarget.checked)}
                  />
                  <Text size="sm" c="dimmed">
                    {t('settings.companyProfile.activeHint')}
                  </Text>
                </Group>
                <FailureAlert error={setActive.error} />
              </Card>
            </>
          );
        }}
      </Loaded>
    </Stack>
  );
}
