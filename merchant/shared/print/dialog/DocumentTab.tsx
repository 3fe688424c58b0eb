import { Select, SimpleGrid } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { TemplateCategory } from '../../../api/print/printLayout';
import { BUILT_IN_TEMPLATE, type PrintSettings } from '../engine/settings';
import type { ChangeSettings } from '../usePrintSettings';
import type { TemplateChoice } from './useTemplateChoice';

interface DocumentTabProps {
  settings: PrintSettings;
  onChange: ChangeSettings;
  choice: TemplateChoice;
  onPick(category: TemplateCategory, id: string): void;
}

const LABELS = { invoice: 'orders.print.invoiceTemplate', sticker: 'orders.print.stickerTemplate' } as const;

export function DocumentTab({ settings, onChange, choice, onPick }: DocumentTabProps) {
  const { t } = useTranslation();
  const { documentType, stickerSize } = settings;
  return (
    <SimpleGrid cols={{ base: 1, sm: 3 }} spacing="sm">
      <Select
        data-autofocus
        label={t('orders.print.documentType')}
        allowDeselect={false}
        data={[
          { value: 'invoice', label: t('orders.print.documentInvoice') },
          { value: 'sticker', label: t('orders.print.documentSticker') },
          { value: 'both', label: t('orders.print.documentBoth') },
        ]}
        value={documentType}
        onChange={(value) => value && onChange({ documentType: value as PrintSettings['documentType'] })}
      />
      {choice.printed
        .filter((category) => choice[category].templates.length > 0)
        .map((category) => (
          <Select
            key={category}
            label={t(LABELS[category])}
            allowDeselect={false}
            data={[
              { value: BUILT_IN_TEMPLATE, label: t('orders.print.builtInDefault') },
              ...choice[category].templates.map(({ id, name }) => ({ value: String(id), label: name })),
            ]}
            value={choice[category].value}
            // Unlike `onChange`, also called for the current option: choosing it applies it to every order.
            onOptionSubmit={(value) => onPick(category, value)}
          />
        ))}
      {documentType !== 'invoice' && !choice.sticker.isDesigned && (
        <Select
          label={t('orders.print.stickerSize')}
          allowDeselect={false}
          data={[
            { value: 'small', label: t('orders.print.stickerSmall') },
            { value: 'medium', label: t('orders.print.stickerMedium') },
            { value: 'large', label: t('orders.print.stickerLarge') },
          ]}
          value={stickerSize}
          onChange={(value) => value && onChange({ stickerSize: value as PrintSettings['stickerSize'] })}
        />
      )}
    </SimpleGrid>
  );
}
