import { Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { type RiskSignal, signalSeverityColor } from '../../../api/orders/customerIntelligence';
import classes from './intelligence.module.css';

interface RiskSignalsProps {
  signals: readonly RiskSignal[];
  company: string;
}

/** The signals for and against the customer. */
export function RiskSignals({ signals, company }: RiskSignalsProps) {
  const { t } = useTranslation();
  if (signals.length === 0) return null;
  return (
    <ul className={classes.signals}>
      {signals.map(({ key, severity, params }, index) => (
        <Text
          // biome-ignore lint/suspicious/noArrayIndexKey: several couriers may report the same signal
          key={index}
          component="li"
          size="sm"
          c={signalSeverityColor(severity)}
        >
          {t(`customerIntelligence.signals.items.${key as 'no_history'}`, {
            defaultValue: key,
            company,
            ...params,
          })}
        </Text>
      ))}
    </ul>
  );
}
