import { Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { PrintPageSetup, PrintSheetSetup } from '../../../../../api/print/printLayout';
import { sheetFitsA4 } from '../../../../../shared/print/engine/geometry';
import type { Changes } from '../operations';
import { NumberLine, SwitchLine } from './controls';

interface SheetFieldsProps {
  page: PrintPageSetup;
  onChange(changes: Changes<PrintPageSetup>): void;
}

const NEW_SHEET: PrintSheetSetup = { cols: 4, rows: 6, gapXMm: 4, gapYMm: 4, marginMm: 5 };

/** Several labels on one A4 sheet. */
export function SheetFields({ page, onChange }: SheetFieldsProps) {
  const { t } = useTranslation();
  const { sheet } = page;
  const change = (changes: Partial<PrintSheetSetup>) =>
    onChange({ sheet: { ...NEW_SHEET, ...sheet, ...changes } });
  return (
    <>
      <SwitchLine
        label={t('settings.designer.sheetMode')}
        description={t('settings.designer.sheetModeHint')}
        checked={sheet !== undefined}
        onChange={(isOn) => onChange({ sheet: isOn ? NEW_SHEET : undefined })}
      />
      {sheet && (
        <>
          <NumberLine
            label={t('settings.designer.sheetCols')}
            value={sheet.cols}
            fallback={4}
            min={1}
            max={10}
            onChange={(cols) => change({ cols: Math.round(cols) })}
          />
          <NumberLine
            label={t('settings.designer.sheetRows')}
            value={sheet.rows}
            fallback={6}
            min={1}
            max={15}
            onChange={(rows) => change({ rows: Math.round(rows) })}
          />
          <NumberLine
            label={t('settings.designer.sheetGap')}
            value={sheet.gapXMm}
            decimals={1}
            step={0.5}
            fallback={0}
            min={0}
            onChange={(gap) => change({ gapXMm: gap, gapYMm: gap })}
          />
          <NumberLine
            label={t('settings.designer.sheetMargin')}
            value={sheet.marginMm ?? 0}
            decimals={1}
            step={0.5}
            fallback={0}
            min={0}
            onChange={(marginMm) => change({ marginMm })}
          />
          {!sheetFitsA4(page) && (
            <Text size="xs" c="var(--crm-danger)" role="status">
              {t('settings.designer.sheetOverflow')}
            </Text>
          )}
          <Text size="xs" c="dimmed">
            {sheet.cols * sheet.rows} {t('settings.designer.sheetPerPage')}
          </Text>
        </>
      )}
    </>
  );
}
