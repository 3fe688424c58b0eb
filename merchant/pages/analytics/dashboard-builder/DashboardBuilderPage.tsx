import { SegmentedControl, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../../common/office/PageHead';
import { ShowIfPermitted } from '../../../frame/Gates';
import { NO_RANGE, useAppliedFields } from '../../../shared/analytics/useAppliedFields';
import { ProfileBuilder } from './ProfileBuilder';
import { TemplateBuilder } from './TemplateBuilder';

/** Editor for the user's own dashboards and for the default dashboards of roles. */
export default function DashboardBuilderPage() {
  const { t } = useTranslation();
  const [mode, setMode] = useState('personal');
  const range = useAppliedFields(NO_RANGE);
  return (
    <Stack>
      <PageHead title={t('analytics.builder.title')} note={t('analytics.subtitle')}>
        <ShowIfPermitted code="action.analytics.manage_role_templates">
          <SegmentedControl
            data={[
              { value: 'personal', label: t('analytics.builder.modePersonal') },
              { value: 'role', label: t('analytics.builder.modeRole') },
            ]}
            value={mode}
            onChange={setMode}
          />
        </ShowIfPermitted>
      </PageHead>
      {mode === 'role' ? <TemplateBuilder range={range} /> : <ProfileBuilder range={range} />}
    </Stack>
  );
}
