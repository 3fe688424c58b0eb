/*
 * Edits the page of the layout: paper, margins, grid, resolution, watermark and options for
 * thermal printers. The page is read from the design store, and changes from the fields and the
 * nested components go through one change function into updatePage. Lengths are stored in
 * millimetres, and the chosen unit affects just how page sides, margins and spacings are shown and
 * typed.
 */
import { Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { DocKind, PrintPageSetup, TemplateCategory } from '../../../../../api/print/printLayout';
import type { TextKey } from '../../../../../frame/textKey';
import { findPaperSize, fromMm, paperSizesForCategory, toMm } from '../../../../../shared/print/engine/paper';
import { type Changes, updatePage } from '../operations';
import { useDesign, useDesignEditor } from '../useDesign';
import { ChoiceLine, ColorLine, NumberLine, PairedNumber, Segments, SwitchLine } from './controls';
import classes from './inspector.module.css';
import { PrinterProfileFields } from './PrinterProfileFields';
import { orientationChange, sizeChange, watermarkChange } from './pageChanges';
import { SheetFields } from './SheetFields';

const DOC_KINDS: readonly DocKind[] = [
  'invoice',
  'sticker',
  'packing_slip',
  'shipping_note',
  'receipt',
  'order_summary',
  'delivery_note',
  'return_note',
  'product_sticker',
  'customer_label',
  'custom',
];
const UNITS = ['mm', 'in', 'px'] as const;

/**
 * The keys of the page setup whose values are plain numbers. Other keys map to never, which
 * vanishes from the union. Without -?, optional properties would add undefined to it.
 */
type Length = {
  [Key in keyof PrintPageSetup]-?: PrintPageSetup[Key] extends number ? Key : never;
}[keyof PrintPageSetup];

/**
 * Pairs of a property and its label. The Length type rejects properties that do not hold a plain
 * number, as space() converts their values between units.
 */
const MARGINS: readonly [Length, TextKey][] = [
  ['marginTopMm', 'settings.designer.marginTop'],
  ['marginBottomMm', 'settings.designer.marginBottom'],
  ['marginLeftMm', 'settings.designer.marginLeft'],
  ['marginRightMm', 'settings.designer.marginRight'],
];
const SPACES: readonly [Length, TextKey][] = [
  ['paddingMm', 'settings.designer.padding'],
  ['bleedMm', 'settings.designer.bleed'],
  ['headerSpacingMm', 'settings.designer.headerSpacing'],
  ['footerSpacingMm', 'settings.designer.footerSpacing'],
  ['gutterMm', 'settings.designer.gutter'],
];

export function PageSetup({ category }: { category: TemplateCategory }) {
  const { t } = useTranslation();
  const { edit } = useDesignEditor();
  const page = useDesign(({ layout }) => layout.page);
  // The unit is local to this panel and not part of the layout, so switching it changes no stored
  // length.
  const [unit, setUnit] = useState<(typeof UNITS)[number]>('mm');
  // Hands edit a function of the layout, so updatePage works on the layout it is given and not on
  // the page captured by this render.
  const change = (changes: Changes<PrintPageSetup>) => edit((layout) => updatePage(layout, changes));
  // Added to the options, as printer profiles and custom pages may have other sizes and resolutions.
  const paper = findPaperSize(page.sizeKey);
  // A paper size outside this category is appended to the options below, so that the select can
  // still show its label. The check with includes compares references, so it relies on both
  // lookups returning the same objects; otherwise a size would be listed twice.
  const papers = paperSizesForCategory(category);

  // Rounds to two decimals for display, and Number drops trailing zeros: 210 mm shows as 8.27 in
  // inches. A missing length counts as 0.
  const toUnit = (mm: number | undefined) => Number(fromMm(mm ?? 0, unit).toFixed(2));
  // Props for one side of the page. The translated label ends in (mm), which is swapped for the
  // current unit. The limits are given in millimetres and converted like the value, so the minimum
  // of 10 mm becomes 0.39 in inches. The fallback is the current size, since 0 would lie below the
  // minimum.
  const side = (key: 'widthMm' | 'heightMm', maxMm: number) => ({
    label: `${t(`settings.designer.${key}`).replace(' (mm)', '')} (${unit})`,
    value: toUnit(page[key]),
    decimals: 2,
    fallback: toUnit(page[key]),
    min: toUnit(10),
    max: toUnit(maxMm),
    // A typed side no longer matches a paper preset, so the size key becomes custom in the same
    // change. Otherwise the select would go on naming the old paper.
    onChange: (value: number) => change({ [key]: toMm(value, unit), sizeKey: 'custom' }),
  });
  // Props for one margin or spacing, where 0 is allowed and is also the fallback. The key is
  // included for the lists below, which take it out again, as React wants it passed directly and
  // not within a spread.
  const space = ([key, label]: readonly [Length, TextKey]) => ({
    key,
    label: t(label),
    value: toUnit(page[key]),
    decimals: 2,
    fallback: 0,
    min: 0,
    // Converts back before storing, as the typed number is in the current unit: 1 in inches is
    // stored as 25.4.
    onChange: (value: number) => change({ [key]: toMm(value, unit) }),
  });

  // The resolution options pass through a Set, so a page at 300 dpi offers 200 and 300, while one
  // at 203 offers all three. The sheet fields appear just for single pages. A missing cutAfter
  // shows as none and a missing density as 100.
  return (
    <>
      <Text component="h2" className={classes.title}>
        {t('settings.designer.pageSetup')}
      </Text>
      <PrinterProfileFields page={page} onChange={change} />
      <hr className={classes.rule} />
      <ChoiceLine
        label={t('settings.designer.docKind')}
        data={DOC_KINDS.map((kind) => ({ value: kind, label: t(`settings.designer.docKind_${kind}`) }))}
        value={page.docKind}
        onChange={(docKind) => change({ docKind: docKind as DocKind })}
      />
      <ChoiceLine
        label={t('settings.designer.sizePreset')}
        data={[
          { value: 'custom', label: t('settings.designer.customSize') },
          ...(paper && !papers.includes(paper) ? [...papers, paper] : papers).map(({ key, label }) => ({
            value: key,
            label,
          })),
        ]}
        value={page.sizeKey}
        onChange={(sizeKey) => change(sizeChange(sizeKey))}
      />
      <Segments
        label="mm, in, px"
        data={UNITS.map((each) => ({ value: each, label: each }))}
        value={unit}
        onChange={(next) => setUnit(next)}
      />
      {/* Keyed by the unit, to discard text that was typed in another one. */}
      <div key={unit} className={classes.pairs}>
        <PairedNumber {...side('widthMm', 500)} />
        <PairedNumber {...side('heightMm', 600)} />
      </div>
      <Segments
        label={`${t('settings.designer.portrait')}, ${t('settings.designer.landscape')}`}
        data={[
          { value: 'portrait', label: t('settings.designer.portrait') },
          { value: 'landscape', label: t('settings.designer.landscape') },
        ]}
        value={page.orientation}
        onChange={(orientation) => change(orientationChange(page, orientation))}
      />
      <Text component="h3" className={classes.lineLabel}>
        {t('settings.designer.margins')}
      </Text>
      <div className={classes.pairs}>
        {MARGINS.map(space).map(({ key, ...field }) => (
          <PairedNumber key={key} {...field} />
        ))}
      </div>
      {SPACES.map(space).map(({ key, ...field }) => (
        <NumberLine key={key} {...field} />
      ))}
      <NumberLine
        label={t('settings.designer.gridMm')}
        value={page.gridMm}
        decimals={1}
        step={0.5}
        fallback={1}
        min={0.5}
        onChange={(gridMm) => change({ gridMm })}
      />
      <ChoiceLine
        label={t('settings.designer.dpi')}
        data={[...new Set(['200', '300', String(page.dpi)])]}
        value={String(page.dpi)}
        onChange={(dpi) => change({ dpi: Number(dpi) })}
      />
      <SwitchLine
        label={t('settings.designer.snapToGrid')}
        checked={page.snapToGrid}
        onChange={(snapToGrid) => change({ snapToGrid })}
      />
      <SwitchLine
        label={t('settings.designer.singlePage')}
        description={t('settings.designer.singlePageHint')}
        checked={page.singlePage}
        onChange={(singlePage) => change({ singlePage })}
      />
      {page.singlePage && <SheetFields page={page} onChange={change} />}
      <ColorLine
        label={t('settings.designer.background')}
        value={page.backgroundColor}
        onChange={(backgroundColor) => change({ backgroundColor })}
      />
      <WatermarkFields page={page} onChange={change} />
      <Text component="h3" className={classes.section}>
        {t('settings.designer.thermal')}
      </Text>
      <ChoiceLine
        label={t('settings.designer.cutAfter')}
        data={[
          { value: 'none', label: t('settings.designer.cutNone') },
          { value: 'each', label: t('settings.designer.cutEach') },
          { value: 'end', label: t('settings.designer.cutEnd') },
        ]}
        value={page.cutAfter ?? 'none'}
        onChange={(cutAfter) => change({ cutAfter: cutAfter as PrintPageSetup['cutAfter'] })}
      />
      <NumberLine
        label={t('settings.designer.density')}
        value={page.densityPct ?? 100}
        fallback={100}
        step={5}
        min={50}
        max={200}
        onChange={(densityPct) => change({ densityPct })}
      />
    </>
  );
}

/**
 * onChange takes the changed properties alone, but the watermark counts as one property and is
 * sent as a whole object.
 */
interface PageFieldsProps {
  page: PrintPageSetup;
  onChange(changes: Changes<PrintPageSetup>): void;
}

function WatermarkFields({ page: { watermark }, onChange }: PageFieldsProps) {
  const { t } = useTranslation();
  // Each fallback doubles as the value shown while the watermark lacks that property. The literal
  // keys from as const let watermark[key] and the change below be typed.
  const look = [
    { key: 'opacityPct', label: t('settings.designer.watermarkOpacity'), fallback: 12, min: 2, max: 60 },
    { key: 'rotationDeg', label: t('settings.designer.watermarkRotation'), fallback: -35, min: -90, max: 90 },
    { key: 'fontSizePt', label: t('settings.designer.watermarkSize'), fallback: 48, min: 10, max: 120 },
  ] as const;
  // The number fields appear once there is a watermark, and spread it into their change so that
  // its text and image are kept. The two text inputs also work without one, so they leave it to
  // watermarkChange to build the new value.
  return (
    <>
      <Text component="h3" className={classes.section}>
        {t('settings.designer.watermark')}
      </Text>
      <TextInput
        label={t('settings.designer.watermarkText')}
        placeholder="DRAFT / PAID / CONFIDENTIAL"
        classNames={{ label: classes.lineLabel }}
        value={watermark?.text ?? ''}
        onChange={(event) => onChange(watermarkChange(watermark, { text: event.currentTarget.value }))}
      />
      <TextInput
        label={t('settings.designer.watermarkImage')}
        description={t('settings.designer.watermarkImageHint')}
        placeholder="/media/tenants/…/logo.png"
        classNames={{ label: classes.lineLabel }}
        value={watermark?.src ?? ''}
        onChange={(event) => onChange(watermarkChange(watermark, { src: event.currentTarget.value }))}
      />
      {watermark &&
        look.map(({ key, ...field }) => (
          <NumberLine
            key={key}
            {...field}
            value={watermark[key] ?? field.fallback}
            onChange={(value) => onChange({ watermark: { ...watermark, [key]: value } })}
          />
        ))}
    </>
  );
}
