import { Box, Stack, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { type CustomerIntelligence, riskBandColor } from '../../../api/orders/customerIntelligence';
import { useMe } from '../../useMe';
import { CompanyHistory } from './CompanyHistory';
import { CourierTable } from './CourierTable';
import classes from './intelligence.module.css';
import { RiskSignals } from './RiskSignals';
import { readIntelligence } from './readIntelligence';

/** The usual height of the figures, reserved while they load, so that the page below doesn't move. */
const USUAL_HEIGHT = 258;

interface CustomerIntelligenceDetailsProps {
  /** Undefined while it is loading. */
  record: CustomerIntelligence | undefined;
  footer?: ReactNode;
}

export function CustomerIntelligenceDetails({ record, footer }: CustomerIntelligenceDetailsProps) {
  const { t } = useTranslation();
  const company = useMe().data?.company_name?.trim();
  const { reporting, silent, signals, band, isEmpty } = readIntelligence(record ?? {});
  if (record && isEmpty) return null;

  const withoutOrderCount = reporting.filter(({ stats }) => stats?.orders == null);
  return (
    <Stack gap="xs">
      {band && (
        <div className={classes.band} data-color={riskBandColor(band)}>
          {t(`customerIntelligence.signals.band.${band as 'low'}`, { defaultValue: band })}
        </div>
      )}
      {withoutOrderCount.length > 0 && (
        <Text size="xs" c="dimmed">
          {t('customerIntelligence.noCountNote', {
            providers: withoutOrderCount.map(({ display }) => display).join(', '),
          })}
        </Text>
      )}
      <Box className={classes.box} mih={record ? undefined : USUAL_HEIGHT}>
        {reporting.length > 0 ? (
          <CourierTable providers={reporting} network={record?.network} />
        ) : (
          <CompanyHistory company={company} record={record} />
        )}
        <RiskSignals signals={signals} company={company || t('customerIntelligence.thisCompany')} />
      </Box>
      {silent.map(({ key, display }) => (
        <Text key={key} size="xs" c="dimmed">
          {t('customerIntelligence.unavailable', { name: display })}
        </Text>
      ))}
      {footer}
    </Stack>
  );
}
