/*
 * Edits the source of a picture or logo and how it fills its frame, and warns when the image has
 * too few pixels for its printed width. For the warning, the image is loaded in the background to
 * learn its own width, which is then compared with the element's width and the page's resolution.
 * Opacity belongs to the style and goes through updateStyle, while the other properties lie on the
 * element itself.
 */
import { Checkbox, Text, TextInput } from '@mantine/core';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { PrintElement } from '../../../../../api/print/printLayout';
import { resolveMediaUrl } from '../../../../../frame/client';
import { PictureUpload } from '../../shared/PictureUpload';
import { useDesign, useDesignEditor } from '../useDesign';
import { NumberLine, Segments } from './controls';
import classes from './inspector.module.css';
import { neededPixels } from './neededPixels';

const FIT_MODES = [
  { value: 'contain', label: 'Contain' },
  { value: 'cover', label: 'Cover' },
  { value: 'fill', label: 'Fill (stretch)' },
] as const;

export function PictureProperties({ element }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { updateElement, updateStyle } = useDesignEditor();
  const { id, kind, src = '', binding, fit, style } = element;
  // Uses || so that a resolution of 0 also becomes 300.
  const dpi = useDesign(({ layout }) => layout.page.dpi) || 300;
  const width = usePictureWidth(src);
  // Stays null while the width is unknown, so no warning shows before the image has loaded, or
  // when there is no source.
  const need = width === null ? null : neededPixels(element.wMm, dpi, width);
  // Positions in percent from 0 to 100. A missing one shows as 50, the middle.
  const crop = [
    { key: 'imgPositionXPct', label: t('settings.designer.cropX') },
    { key: 'imgPositionYPct', label: t('settings.designer.cropY') },
  ] as const;
  // Typing an address and uploading a file both write src. The company logo checkbox sets or
  // clears the binding instead and leaves src as it is.
  return (
    <>
      <TextInput
        label={t('settings.designer.imageSrc')}
        classNames={{ label: classes.lineLabel }}
        value={src}
        onChange={(event) => updateElement(id, { src: event.currentTarget.value })}
      />
      {kind === 'logo' && (
        <Checkbox
          size="xs"
          label={t('settings.designer.useCompanyLogo')}
          checked={binding === 'company.logo'}
          onChange={(event) =>
            updateElement(id, { binding: event.currentTarget.checked ? 'company.logo' : undefined })
          }
        />
      )}
      <PictureUpload
        label={t('settings.designer.uploadImage')}
        onUploaded={(address) => updateElement(id, { src: address })}
      />
      {need !== null && (
        <Text className={classes.warning} role="status">
          {t('settings.designer.imgLowRes', { w: width, need, dpi })}
        </Text>
      )}
      <Segments
        label="Fit"
        data={FIT_MODES}
        value={fit ?? 'contain'}
        onChange={(next) => updateElement(id, { fit: next })}
      />
      <NumberLine
        label={t('settings.designer.opacity')}
        value={style?.opacity ?? 1}
        decimals={2}
        step={0.05}
        fallback={1}
        min={0.05}
        max={1}
        onChange={(opacity) => updateStyle(id, { opacity })}
      />
      <Text component="h3" className={classes.section}>
        {t('settings.designer.crop')}
      </Text>
      {crop.map(({ key, label }) => (
        <NumberLine
          key={key}
          label={label}
          value={element[key] ?? 50}
          fallback={50}
          min={0}
          max={100}
          onChange={(value) => updateElement(id, { [key]: value })}
        />
      ))}
      <NumberLine
        label={t('settings.designer.zoom')}
        value={element.imgZoom ?? 1}
        decimals={1}
        step={0.1}
        fallback={1}
        min={1}
        max={4}
        onChange={(imgZoom) => updateElement(id, { imgZoom })}
      />
    </>
  );
}

/** The image's own width in pixels; null until it is loaded. */
function usePictureWidth(src: string): number | null {
  // The width is kept with the address it was measured for. After src changes, the old entry no
  // longer matches and counts as not loaded, so a width is not reported for the wrong image.
  const [loadedSize, setLoadedSize] = useState<{ src: string; width: number } | null>(null);
  useEffect(() => {
    if (!src) return;
    const picture = new Image();
    // Set before src, so that the load event cannot be missed. It records the address as passed in
    // and not the resolved one, since the comparison below uses the former. If loading fails, this
    // is not called and the width stays null.
    picture.onload = () => setLoadedSize({ src, width: picture.naturalWidth });
    picture.src = resolveMediaUrl(src) ?? src;
    // Detaches the handler when the address changes or the component unmounts, so a slow earlier
    // image cannot replace the size of a later one.
    return () => {
      picture.onload = null;
    };
  }, [src]);
  return loadedSize?.src === src ? loadedSize.width : null;
}
