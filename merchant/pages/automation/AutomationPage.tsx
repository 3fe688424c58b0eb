import { Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../common/office/PageHead';
import { KillSwitch } from './KillSwitch';
import { Recipes } from './Recipes';
import { RunSteps } from './RunSteps';
import { Runs } from './Runs';

/** Automation recipes for orders, their runs and the kill switch. */
export default function AutomationPage() {
  const { t } = useTranslation();
  const [openRun, setOpenRun] = useState<number | null>(null);
  return (
    <Stack className="crm-page">
      <PageHead title={t('automation.title')} note={t('automation.subtitle')} />
      <KillSwitch />
      <Recipes />
      <Runs openId={openRun} onOpen={setOpenRun} />
      {openRun !== null && <RunSteps id={openRun} onClose={() => setOpenRun(null)} />}
    </Stack>
  );
}
