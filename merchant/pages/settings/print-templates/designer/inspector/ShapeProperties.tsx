/*
 * Holds the property panels for line and box elements. Both read the element passed in and write
 * each edit straight back by its id. Colours, borders and corner radius go to the style through
 * updateStyle, while a line's direction and thickness are properties of the element itself and go
 * through updateElement.
 */
import { useTranslation } from 'react-i18next';
import type { PrintElement } from '../../../../../api/print/printLayout';
import { useDesignEditor } from '../useDesign';
import { ColorLine, NumberLine, Segments } from './controls';

export function LineProperties({ element }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { updateElement, updateStyle } = useDesignEditor();
  // A line without these properties shows as horizontal and 0.3 mm thick. The same 0.3 is the
  // fallback of the thickness input, so the two should change together.
  const { id, direction = 'h', thicknessMm = 0.3, style } = element;
  // The line's colour is kept as borderColor in the style, although its label is the one for text
  // colour. The minimum thickness of 0.1 mm keeps the line from being set to nothing.
  return (
    <>
      <Segments
        label={`${t('settings.designer.horizontal')}, ${t('settings.designer.vertical')}`}
        data={[
          { value: 'h', label: t('settings.designer.horizontal') },
          { value: 'v', label: t('settings.designer.vertical') },
        ]}
        value={direction}
        onChange={(next) => updateElement(id, { direction: next })}
      />
      <NumberLine
        label={t('settings.designer.thickness')}
        value={thicknessMm}
        decimals={2}
        step={0.1}
        fallback={0.3}
        min={0.1}
        onChange={(value) => updateElement(id, { thicknessMm: value })}
      />
      <ColorLine
        label={t('settings.designer.textColor')}
        value={style?.borderColor ?? '#000000'}
        onChange={(borderColor) => updateStyle(id, { borderColor })}
      />
    </>
  );
}

/**
 * The style may be missing, and the empty default lets the fields below read from it without
 * further checks.
 */
export function BoxProperties({ element: { id, style = {} } }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { updateStyle } = useDesignEditor();
  // An empty background is stored as undefined, so clearing the colour removes it instead of
  // leaving ''. The border width may be 0, unlike the thickness of a line. Missing values show as
  // a solid black border of 0.2 mm with square corners.
  return (
    <>
      <ColorLine
        label={t('settings.designer.bgColor')}
        value={style.backgroundColor ?? ''}
        onChange={(backgroundColor) => updateStyle(id, { backgroundColor: backgroundColor || undefined })}
      />
      <ColorLine
        label={t('settings.designer.borderColor')}
        value={style.borderColor ?? '#000000'}
        onChange={(borderColor) => updateStyle(id, { borderColor })}
      />
      <NumberLine
        label={t('settings.designer.borderWidth')}
        value={style.borderWidthMm ?? 0.2}
        decimals={2}
        step={0.1}
        fallback={0.2}
        min={0}
        onChange={(borderWidthMm) => updateStyle(id, { borderWidthMm })}
      />
      <NumberLine
        label={t('settings.designer.radius')}
        value={style.radiusMm ?? 0}
        decimals={1}
        fallback={0}
        min={0}
        onChange={(radiusMm) => updateStyle(id, { radiusMm })}
      />
      <Segments
        label={t('settings.designer.borderWidth')}
        data={[
          { value: 'none', label: t('settings.designer.borderNone') },
          { value: 'solid', label: 'Solid' },
          { value: 'dashed', label: 'Dashed' },
        ]}
        value={style.borderStyle ?? 'solid'}
        onChange={(borderStyle) => updateStyle(id, { borderStyle })}
      />
    </>
  );
}
