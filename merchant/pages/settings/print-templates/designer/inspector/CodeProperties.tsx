/*
 * Edits what a code element encodes, which is either a bound field or a fixed text, and for
 * barcodes also the type and the caption. The values come from the element on each render and
 * edits go back through updateElement, so no copy is held here.
 */
import { TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { PrintElement } from '../../../../../api/print/printLayout';
import { useFieldChoices } from '../fieldChoices';
import type { Changes } from '../operations';
import { useDesignEditor } from '../useDesign';
import { ChoiceLine, SwitchLine } from './controls';
import classes from './inspector.module.css';

const BARCODE_TYPES = [
  { value: 'code128', label: 'Code 128' },
  { value: 'code39', label: 'Code 39' },
  { value: 'ean13', label: 'EAN-13' },
  { value: 'upca', label: 'UPC-A' },
];

export function CodeProperties({ element }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { updateElement } = useDesignEditor();
  // The defaults keep the inputs controlled when the element lacks a property, and are not written
  // back by being shown. A barcode without a type is listed as code128, and a missing showText
  // counts as on.
  const { id, kind, binding = '', text = '', barcodeType = 'code128', showText } = element;
  const fields = useFieldChoices(binding);
  const change = (changes: Changes<PrintElement>) => updateElement(id, changes);
  // The static option has the value '', which is stored as undefined and brings up the text input.
  // Choosing a field sends just the binding, without clearing the text.
  return (
    <>
      <ChoiceLine
        label={t('settings.designer.valueBinding')}
        data={[{ value: '', label: t('settings.designer.staticValue') }, ...fields]}
        value={binding}
        onChange={(next) => change({ binding: next || undefined })}
      />
      {!binding && (
        <TextInput
          label={t('settings.designer.staticValue')}
          classNames={{ label: classes.lineLabel }}
          value={text}
          onChange={(event) => change({ text: event.currentTarget.value })}
        />
      )}
      {kind === 'barcode' && (
        <>
          <ChoiceLine
            label={t('settings.designer.barcodeType')}
            data={BARCODE_TYPES}
            value={barcodeType}
            onChange={(type) => change({ barcodeType: type as PrintElement['barcodeType'] })}
          />
          <SwitchLine
            label={t('settings.designer.showText')}
            checked={showText !== false}
            onChange={(isOn) => change({ showText: isOn })}
          />
        </>
      )}
    </>
  );
}
