import { Stack, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { downloadBucket } from '../../api/sales/smartImport';
import { DownloadButton } from './DownloadButton';
import type { Bucket } from './UploadStep';

interface BucketExportProps {
  buckets: readonly Bucket[];
  bucket: string;
  onBucket: (bucket: string) => void;
}

export function BucketExport({ buckets, bucket, onBucket }: BucketExportProps) {
  const { t } = useTranslation();
  const label = buckets.find(({ value }) => value === bucket)?.label ?? bucket;
  return (
    <Stack align="flex-start">
      <SearchSelect
        isView
        w="100%"
        maw={420}
        label={t('upsellStatus.sourceBucket')}
        placeholder={t('upsellStatus.selectBucket')}
        required
        data={buckets}
        value={bucket || null}
        onChange={(value) => value && onBucket(value)}
      />
      {bucket && (
        <Text size="sm" c="dimmed">
          {t('upsellStatus.exportHint', { bucket: label })}
        </Text>
      )}
      <DownloadButton
        variant="filled"
        disabled={!bucket}
        download={() => downloadBucket(bucket)}
        onDone={() =>
          notifications.show({
            color: 'green',
            title: t('upsellStatus.downloadDone'),
            message: t('upsellStatus.downloadDoneMessage'),
          })
        }
        failureTitle={t('upsellStatus.downloadFailed')}
      >
        {t('upsellStatus.downloadXlsx')}
      </DownloadButton>
    </Stack>
  );
}
