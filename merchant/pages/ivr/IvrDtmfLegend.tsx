import { Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { IVR_ORDER_CONFIRM_FLOW } from '../../api/inbox/ivr';

/** Explains the keys that customers can press during a confirmation call. */
export function IvrDtmfLegend() {
  const { t } = useTranslation();
  return (
    <Stack gap={4}>
      {IVR_ORDER_CONFIRM_FLOW.keys.map((key) => (
        <Text key={key.digit} size="sm">
          {t('ivr.legendRow', key)}
        </Text>
      ))}
    </Stack>
  );
}
