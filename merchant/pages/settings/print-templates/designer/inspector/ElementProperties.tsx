/*
 * Shows the properties that elements of different kinds share, such as position, size, layer and
 * visibility, and below them the panel for the element's own kind. The element comes in as a prop,
 * and the fields here write to it by its id through updateElement. The selection is read just to
 * tell how many other elements are selected.
 */
import { Button, Checkbox, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { type PrintElement, TEXT_ELEMENT_KINDS } from '../../../../../api/print/printLayout';
import { useDesign, useDesignEditor } from '../useDesign';
import { CodeProperties } from './CodeProperties';
import { ConditionFields } from './ConditionFields';
import { Choice, PairedNumber, SwitchLine } from './controls';
import classes from './inspector.module.css';
import { PictureProperties } from './PictureProperties';
import { BoxProperties, LineProperties } from './ShapeProperties';
import { TableProperties } from './TableProperties';
import { TextProperties } from './TextProperties';

/** Properties of the primary element. Only the two buttons at the top apply to the whole selection. */
export function ElementProperties({ element }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { duplicate, remove, updateElement } = useDesignEditor();
  // The primary element is itself in the selection, so it is subtracted: three selected elements
  // give (+2). One gives 0 and an empty selection gives -1, and both hide the suffix.
  const others = useDesign(({ selection }) => selection.length - 1);
  const { id, kind, zone = 'body', groupId } = element;
  // Takes its type from the second parameter of updateElement, so the two cannot drift apart.
  const change = (changes: Parameters<typeof updateElement>[1]) => updateElement(id, changes);
  // Header and footer elements show the repeat switch as on and disabled, whatever repeatOnPages
  // holds. Changing the zone does not touch that property, so its own value shows again once the
  // element is back in the body.
  const isOnEveryPage = zone !== 'body';

  // Builds the props for one numeric property, with 0 shown when it is missing. Props written
  // after the spread override these, as rotation does with its step and limits.
  const number = (key: 'xMm' | 'yMm' | 'wMm' | 'hMm' | 'z' | 'rotationDeg', label: string) => ({
    label,
    value: element[key] ?? 0,
    decimals: 1,
    fallback: 0,
    onChange: (value: number) => change({ [key]: value }),
  });
  // Must be spread after number(), or its fallback of 1 would be replaced by 0. The minimum of 1
  // mm matches the one for resizing by pointer.
  const size = { fallback: 1, min: 1 };

  // PictureProperties is keyed by the id, so selecting another picture mounts it afresh and no
  // state carries over from the previous one. Tables get neither the zone nor the repeat switch.
  return (
    <>
      <div className={classes.elementHead}>
        <Text component="h2">
          {t(`settings.designer.el_${kind}`)}
          {others > 0 && ` (+${others})`}
        </Text>
        <Button variant="subtle" color="gray" onClick={duplicate}>
          {t('settings.designer.duplicate')}
        </Button>
        <Button variant="subtle" color="red" onClick={remove}>
          {t('common.delete')}
        </Button>
      </div>
      <div className={classes.pairs}>
        <PairedNumber {...number('xMm', 'X (mm)')} />
        <PairedNumber {...number('yMm', 'Y (mm)')} />
        <PairedNumber {...number('wMm', 'W (mm)')} {...size} />
        <PairedNumber {...number('hMm', 'H (mm)')} {...size} />
        <PairedNumber {...number('z', t('settings.designer.zIndex'))} />
        <PairedNumber
          {...number('rotationDeg', t('settings.designer.rotation'))}
          step={5}
          min={-360}
          max={360}
        />
      </div>
      <div className={classes.boxes}>
        <Checkbox
          size="xs"
          label={t('settings.designer.locked')}
          checked={element.locked ?? false}
          onChange={(event) => change({ locked: event.currentTarget.checked })}
        />
        <Checkbox
          size="xs"
          label={t('settings.designer.hidden')}
          checked={element.hidden ?? false}
          onChange={(event) => change({ hidden: event.currentTarget.checked || undefined })}
        />
      </div>
      <Text size="xs" c="dimmed" component="bdi">
        Group: {groupId ? groupId.slice(-4) : '—'}
      </Text>
      <ConditionFields
        label={t('settings.designer.showWhen')}
        none={t('settings.designer.alwaysVisible')}
        condition={element.showWhen}
        onChange={(showWhen) => change({ showWhen })}
      />
      {kind !== 'table' && (
        <>
          <Choice
            label={t('settings.designer.zone')}
            data={[
              { value: 'body', label: t('settings.designer.zoneBody') },
              { value: 'header', label: t('settings.designer.zoneHeader') },
              { value: 'footer', label: t('settings.designer.zoneFooter') },
            ]}
            value={zone}
            onChange={(next) => change({ zone: next as PrintElement['zone'] })}
          />
          <SwitchLine
            label={t('settings.designer.repeatOnPages')}
            checked={isOnEveryPage || (element.repeatOnPages ?? false)}
            disabled={isOnEveryPage}
            onChange={(isOn) => change({ repeatOnPages: isOn || undefined })}
          />
        </>
      )}
      <hr className={classes.rule} />
      {TEXT_ELEMENT_KINDS.has(kind) && <TextProperties element={element} />}
      {(kind === 'image' || kind === 'logo') && <PictureProperties key={id} element={element} />}
      {kind === 'line' && <LineProperties element={element} />}
      {kind === 'box' && <BoxProperties element={element} />}
      {(kind === 'qr' || kind === 'barcode') && <CodeProperties element={element} />}
      {kind === 'table' && <TableProperties element={element} />}
    </>
  );
}
