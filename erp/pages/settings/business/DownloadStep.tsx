import { Alert, Button, Group, Stack, Text, Title } from '@mantine/core';
import IconCircleCheck from '@tabler/icons-react/icons/IconCircleCheck';
import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import type { FetchedFile } from '../../../../common/office/calls/createDownloads';
import { useChange } from '../../../../common/office/calls/useChange';
import { saveBlob } from '../../../../common/office/saveBlob';
import { tenantChanges } from '../../../api/administration/tenant';
import { openReactivationPage, suppressPauseRedirect } from '../../../frame/pause';
import { useTranslation } from '../../../frame/useTranslation';

interface DownloadStepProps {
  token: string;
  filePassword: string;
}

/**
 * Downloads the recovery file, which pauses the business. The file is kept until the page is left, to save it again.
 */
export function DownloadStep({ token, filePassword }: DownloadStepProps) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [file, setFile] = useState<FetchedFile | null>(null);
  // Held from the beginning, as a request of the layout may fail before the file arrives.
  useEffect(suppressPauseRedirect, []);
  const generate = useChange(tenantChanges.generatePauseFile, {
    onDone(createdFile) {
      setFile(createdFile);
      saveBlob(createdFile.blob, createdFile.name);
    },
  });

  if (file) {
    return (
      <Stack>
        <IconCircleCheck size={40} stroke={1.6} color="var(--mantine-color-teal-6)" aria-hidden />
        <Title order={2} size="h3">
          {t('settings.business.pausedTitle')}
        </Title>
        <Text size="sm">{t('settings.business.pausedDescription')}</Text>
        <Group>
          <Button onClick={() => saveBlob(file.blob, file.name)}>{t('settings.business.saveAgain')}</Button>
          <Button variant="filled" color="red" onClick={() => openReactivationPage(navigate)}>
            {t('settings.business.goToReactivate')}
          </Button>
        </Group>
      </Stack>
    );
  }
  return (
    <Stack>
      <Alert color="red">{t('settings.business.downloadWarning')}</Alert>
      <Text size="sm">{t('settings.business.downloadHelp')}</Text>
      <FailureAlert error={generate.error} />
      <Button
        variant="filled"
        color="red"
        style={{ alignSelf: 'start' }}
        loading={generate.isPending}
        onClick={() => generate.press({ pause_token: token, file_password: filePassword })}
      >
        {t('settings.business.generateAndDownload')}
      </Button>
    </Stack>
  );
}
