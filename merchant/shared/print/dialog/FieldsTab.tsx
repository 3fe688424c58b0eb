import { Alert, Group, Stack, Switch, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { BlockCheckboxes } from '../BlockCheckboxes';
import type { PrintSettings } from '../engine/settings';
import { MeasureField } from '../MeasureField';
import type { ChangeSettings } from '../usePrintSettings';
import type { TemplateChoice } from './useTemplateChoice';

interface FieldsTabProps {
  settings: PrintSettings;
  onChange: ChangeSettings;
  choice: TemplateChoice;
}

export function FieldsTab({ settings, onChange, choice }: FieldsTabProps) {
  const { t } = useTranslation();
  const { show, grayscale, scalePct } = settings;
  return (
    <Stack>
      <Title order={3} size="h4">
        {t('orders.print.visibleFields')}
      </Title>
      {choice.isTemplated && <Alert color="blue">{t('orders.print.templateControlsFields')}</Alert>}
      {/* They still apply to the built-in documents, for orders without a template. */}
      {choice.printed.some((category) => !choice[category].selected) && (
        <BlockCheckboxes shown={show} onChange={(changes) => onChange({ show: { ...show, ...changes } })} />
      )}
      <Title order={3} size="h4">
        {t('orders.print.quality')}
      </Title>
      <Group gap="lg">
        <Switch
          label={t('orders.print.grayscale')}
          checked={grayscale}
          onChange={(event) => onChange({ grayscale: event.currentTarget.checked })}
        />
        <MeasureField
          label={t('orders.print.scalePct')}
          value={scalePct}
          fallback={100}
          min={50}
          max={200}
          step={5}
          w={120}
          onChange={(value) => onChange({ scalePct: value })}
        />
      </Group>
    </Stack>
  );
}
