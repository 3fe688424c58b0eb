import { useTranslation } from 'react-i18next';
import { NumberField } from '../../../../../common/office/NumberField';
import classes from './templates.module.css';

/** As typed, so fields may be empty. */
export type CustomSize = Record<'widthMm' | 'heightMm' | 'dpi', string>;

interface CustomSizeFieldsProps {
  size: CustomSize;
  onChange(changes: Partial<CustomSize>): void;
}

const FIELDS = [
  { name: 'widthMm', min: 1 },
  { name: 'heightMm', min: 1 },
  { name: 'dpi', min: 72 },
] as const;

export function CustomSizeFields({ size, onChange }: CustomSizeFieldsProps) {
  const { t } = useTranslation();
  return (
    <div className={classes.custom}>
      {FIELDS.map(({ name, min }) => (
        <NumberField
          key={name}
          label={t(`settings.designer.${name}`)}
          min={min}
          max={1200}
          value={size[name]}
          onChange={(value) => onChange({ [name]: value })}
        />
      ))}
    </div>
  );
}
