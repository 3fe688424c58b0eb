import { Group, Stack, Switch, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { showSuccessToast } from '../../../../common/office/toasts';
import {
  companyChanges,
  companyForm,
  companyProfileQuery,
  type TenantCompanyProfile,
} from '../../../api/settings/company';
import { useMe } from '../../../shared/useMe';
import { LeaveQuestion } from '../shared/LeaveQuestion';
import { CompanyDetailsForm } from './CompanyDetailsForm';
import { CompanyIdentity } from './CompanyIdentity';

/** Company details that customers see, also on printed documents. */
export default function CompanyProfilePage() {
  const { t } = useTranslation();
  const profile = useQuery(companyProfileQuery());
  return (
    <Stack className="crm-page">
      <PageHead title={t('settings.companyProfile.title')} note={t('settings.companyProfile.description')} />
      <Loaded query={profile}>{(company) => <CompanyProfile company={company} />}</Loaded>
    </Stack>
  );
}

function CompanyProfile({ company }: { company: TenantCompanyProfile }) {
  const { t } = useTranslation();
  const { data: me } = useMe();
  const [isSaved, setIsSaved] = useState(false);
  const opened = companyForm(company);
  const form = useRecordForm({
    record: { ...opened, name: company.name ?? me?.company_name ?? '' },
    change: companyChanges.update,
    input: (_, edited) => ({ opened, edited }),
    onSaved() {
      setIsSaved(true);
      showSuccessToast(t('settings.companyProfile.saved'));
    },
  });
  return (
    <Stack>
      <CompanyIdentity company={company} typedName={form.values.name} />
      <CompanyDetailsForm form={form} stored={opened} isSaved={isSaved} />
      <LeaveQuestion isDirty={form.isDirty} />
      <ActiveCard isStored={company.active} />
    </Stack>
  );
}

/** Saved immediately, independently of the form above. */
function ActiveCard({ isStored }: { isStored: boolean }) {
  const { t } = useTranslation();
  const { shown, isPending, press, error } = useChange(companyChanges.setActive);
  const active = shown ?? isStored;
  return (
    <PageCard>
      <Group justify="space-between">
        <Switch
          label={t(active ? 'settings.companyProfile.active' : 'settings.companyProfile.inactive')}
          checked={active}
          disabled={isPending}
          onChange={(event) => press(event.currentTarget.checked)}
        />
        <Text size="sm" c="dimmed">
          {t('settings.companyProfile.activeHint')}
        </Text>
      </Group>
      <FailureAlert error={error} />
    </PageCard>
  );
}
