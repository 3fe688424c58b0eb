import { Badge } from '@mantine/core';
import { useTexts } from '../../frame/i18n';

/** Marks products that only the platform's staff can see so far. */
export function FounderBadge() {
  const t = useTexts();
  return (
    <Badge color="brimViolet" data-testid="fc-founder-badge">
      {t('accountHome.founderOnlyBadge')}
    </Badge>
  );
}
