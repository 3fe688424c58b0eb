import { Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../common/office/PageHead';
import { KillSwitch } from './KillSwitch';
import { Recipes } from './Recipes';
import { RunSteps } from './RunSteps';
import { Runs } from './Runs';

/** What the service does to orders by itself, step by step, and the switch that stops all of it. */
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
