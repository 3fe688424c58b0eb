import { SegmentedControl, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../../common/office/PageHead';
import { MyAttendancePanel } from './attendance/MyAttendancePanel';
import { type ChosenIncentives, IncentivesPanel } from './incentives/IncentivesPanel';
import { MyWalletPanel } from './wallet/MyWalletPanel';

const TABS = ['incentive', 'wallet', 'attendance'] as const;
type Tab = (typeof TABS)[number];

/** Incentives, wallet and attendance of the signed-in user. */
export default function MyActivitiesPage() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<Tab>('incentive');
  /** Kept here, so that the filters survive switching tabs. */
  const [chosen, setChosen] = useState<ChosenIncentives>({ type: null, status: null });
  return (
    <Stack className="crm-page" data-testid="activities-page">
      <PageHead title={t('myActivities.title')}>
        <SegmentedControl
          aria-label={t('myActivities.title')}
          data={TABS.map((value) => ({ value, label: t(`myActivities.${value}`) }))}
          value={tab}
          onChange={(value) => setTab(value as Tab)}
        />
      </PageHead>
      {tab === 'incentive' && <IncentivesPanel chosen={chosen} onChoose={setChosen} />}
      {tab === 'wallet' && <MyWalletPanel />}
      {tab === 'attendance' && <MyAttendancePanel />}
    </Stack>
  );
}
