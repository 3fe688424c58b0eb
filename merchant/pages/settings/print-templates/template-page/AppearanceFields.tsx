import { Select, SimpleGrid } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { TemplateStyle } from '../../../../api/print/printTemplates';
import { MeasureField } from '../../../../shared/print/MeasureField';
import { ColorChoice } from '../shared/ColorChoice';

interface StyleFieldsProps {
  style: TemplateStyle;
  onChange(changes: Partial<TemplateStyle>): void;
}

const CLASSIC_FONTS = [
  { value: 'Arial, sans-serif', label: 'Arial' },
  { value: 'Georgia, serif', label: 'Georgia' },
  { value: '"Times New Roman", serif', label: 'Times New Roman' },
  { value: 'Verdana, sans-serif', label: 'Verdana' },
  { value: '"Courier New", monospace', label: 'Courier New' },
];
const CLASSIC_BORDER_STYLES = [
  { value: 'none', label: 'None' },
  { value: 'solid', label: 'Solid' },
  { value: 'dashed', label: 'Dashed' },
];

/** Missing values are shown as in the built-in documents, and are not stored until they are changed. */
export function AppearanceFields({ style, onChange }: StyleFieldsProps) {
  const { t } = useTranslation();
  return (
    <SimpleGrid cols={2} spacing="sm">
      <Select
        label={t('settings.printTemplatesFontFamily')}
        allowDeselect={false}
        data={CLASSIC_FONTS}
        value={style.fontFamily ?? 'Arial, sans-serif'}
        onChange={(value) => value && onChange({ fontFamily: value })}
      />
      <MeasureField
        label={t('settings.printTemplatesFontSize')}
        value={style.fontSizePt ?? 11}
        fallback={11}
        min={6}
        max={72}
        onChange={(fontSizePt) => onChange({ fontSizePt })}
      />
      <ColorChoice
        label={t('settings.printTemplatesTextColor')}
        value={style.textColor ?? '#1f2937'}
        onChange={(textColor) => onChange({ textColor })}
      />
      <ColorChoice
        label={t('settings.printTemplatesBackgroundColor')}
        value={style.backgroundColor ?? '#ffffff'}
        onChange={(backgroundColor) => onChange({ backgroundColor })}
      />
    </SimpleGrid>
  );
}

export function BorderFields({ style, onChange }: StyleFieldsProps) {
  const { t } = useTranslation();
  const { borderStyle = 'none' } = style;
  return (
    <SimpleGrid cols={2} spacing="sm">
      <Select
        label={t('settings.printTemplatesBorderStyle')}
        allowDeselect={false}
        data={CLASSIC_BORDER_STYLES}
        value={borderStyle}
        // Also stores "None" if it is shown already, as stickers have a border by default.
        onOptionSubmit={(value) => onChange({ borderStyle: value as TemplateStyle['borderStyle'] })}
      />
      {borderStyle !== 'none' && (
        <>
          <MeasureField
            label={t('settings.printTemplatesBorderWidth')}
            value={style.borderWidthPx ?? 1}
            fallback={1}
            min={1}
            max={20}
            onChange={(borderWidthPx) => onChange({ borderWidthPx })}
          />
          <ColorChoice
            label={t('settings.printTemplatesBorderColor')}
            value={style.borderColor ?? '#000000'}
            onChange={(borderColor) => onChange({ borderColor })}
          />
        </>
      )}
      <MeasureField
        label={t('settings.printTemplatesMargin')}
        value={style.marginMm ?? 16}
        fallback={0}
        min={0}
        max={50}
        onChange={(marginMm) => onChange({ marginMm })}
      />
    </SimpleGrid>
  );
}
