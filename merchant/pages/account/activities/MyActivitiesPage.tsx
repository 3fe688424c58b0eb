import { SegmentedControl, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../../common/office/PageHead';
import { MyAttendancePanel } from './attendance/MyAttendancePanel';
import { IncentivesPanel } from './incentives/IncentivesPanel';
import { MyWalletPanel } from './wallet/MyWalletPanel';

const PANELS = { incentive: IncentivesPanel, wallet: MyWalletPanel, attendance: MyAttendancePanel };
type Tab = keyof typeof PANELS;

/** What the member's own work has earned. */
export default function MyActivitiesPage() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<Tab>('incentive');
  const Panel = PANELS[tab];
  return (
    <Stack className="crm-page" data-testid="activities-page">
      <PageHead title={t('myActivities.title')}>
        <SegmentedControl
          aria-label={t('myActivities.title')}
          data={Object.keys(PANELS).map((value) => ({ value, label: t(`myActivities.${value as Tab}`) }))}
          value={tab}
          onChange={(value) => setTab(value as Tab)}
        />
      </PageHead>
      <Panel />
    </Stack>
  );
}
