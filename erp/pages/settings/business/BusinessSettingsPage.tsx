import { Alert, Stack, Stepper } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { isNativePlatform } from '../../../../common/device/bridge';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { gatewayQueries } from '../../../api/administration/gateway';
import { useTranslation } from '../../../frame/useTranslation';
import { CodeStep } from './CodeStep';
import { ConfirmStep } from './ConfirmStep';
import { DownloadStep } from './DownloadStep';
import { FilePasswordStep } from './FilePasswordStep';
import classes from './steps.module.css';

/** The owner can pause the whole business here, and gets the file for reactivating it. */
export default function BusinessSettingsPage() {
  const { t } = useTranslation();
  const me = useQuery(gatewayQueries.me());
  return (
    <Stack className="erp-page" maw={680}>
      <Loaded query={me}>
        {({ is_owner, customer }) => (
          <Stack>
            <PageHead
              title={t('settings.business.title')}
              note={is_owner && t('settings.business.description')}
            />
            {is_owner ? (
              <PauseWizard email={customer.email} />
            ) : (
              <Alert color="red">{t('settings.business.ownerOnly')}</Alert>
            )}
          </Stack>
        )}
      </Loaded>
    </Stack>
  );
}

/** Each step contains the data that the next one needs. Users can't go back. */
type Step =
  | { at: 'password' }
  | { at: 'otp'; token: string }
  | { at: 'file'; token: string }
  | { at: 'download'; token: string; filePassword: string };
const PLACES = ['password', 'otp', 'file', 'download'] as const;

const STEP_CLASSES = {
  step: classes.step ?? '',
  stepBody: classes.body ?? '',
  stepLabel: classes.label ?? '',
  stepDescription: classes.description ?? '',
  separator: classes.separator ?? '',
};

const LABELS = [
  ['settings.business.stepPassword', 'settings.business.stepPasswordDesc'],
  ['settings.business.stepOtp', 'settings.business.stepOtpDesc'],
  ['settings.business.stepFile', 'settings.business.stepFileDesc'],
  ['settings.business.stepDownload', 'settings.business.stepDownloadDesc'],
] as const;

function PauseWizard({ email }: { email: string }) {
  const { t } = useTranslation();
  const [step, setStep] = useState<Step>({ at: 'password' });
  if (isNativePlatform()) return <Alert color="orange">{t('settings.business.notInApp')}</Alert>;
  return (
    <PageCard>
      <Stepper active={PLACES.indexOf(step.at)} size="sm" wrap={false} mb="lg" classNames={STEP_CLASSES}>
        {LABELS.map(([label, description]) => (
          <Stepper.Step key={label} label={t(label)} description={t(description)} allowStepSelect={false} />
        ))}
      </Stepper>
      <Stack maw={440}>
        {step.at === 'password' && <ConfirmStep onDone={(token) => setStep({ at: 'otp', token })} />}
        {step.at === 'otp' && (
          <CodeStep email={email} token={step.token} onDone={(token) => setStep({ at: 'file', token })} />
        )}
        {step.at === 'file' && (
          <FilePasswordStep
            onDone={(filePassword) => setStep({ at: 'download', token: step.token, filePassword })}
          />
        )}
        {step.at === 'download' && <DownloadStep token={step.token} filePassword={step.filePassword} />}
      </Stack>
    </PageCard>
  );
}
