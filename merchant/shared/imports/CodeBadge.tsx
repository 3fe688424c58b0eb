import { Badge, type BadgeProps } from '@mantine/core';
import { useTranslation } from 'react-i18next';

interface CodeBadgeProps extends BadgeProps {
  /** The translation key of the code; if there is no translation, it is shown as it is. */
  labelKey: string;
}

/** The state of a column, a row or an import. */
export function CodeBadge({ labelKey, ...badge }: CodeBadgeProps) {
  const { t } = useTranslation();
  const label = t(labelKey as 'common.error', { defaultValue: labelKey });
  return (
    <Badge {...badge} role="img" aria-label={`${t('smartImport.colStatus')}: ${label}`}>
      {label}
    </Badge>
  );
}
