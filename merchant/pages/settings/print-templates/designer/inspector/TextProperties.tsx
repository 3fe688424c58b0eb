import { Textarea, TextInput } from '@mantine/core';
import IconBold from '@tabler/icons-react/icons/IconBold';
import IconItalic from '@tabler/icons-react/icons/IconItalic';
import IconUnderline from '@tabler/icons-react/icons/IconUnderline';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../../../../common/office/choices/SearchSelect';
import type { PrintElement, PrintElementStyle } from '../../../../../api/print/printLayout';
import { useFieldChoices } from '../fieldChoices';
import type { Changes } from '../operations';
import { useDesignEditor } from '../useDesign';
import { ConditionFields } from './ConditionFields';
import { ChoiceLine, ColorLine, NumberLine, Segments, SwitchLine } from './controls';
import classes from './inspector.module.css';

const DESIGNER_FONTS = [
  'Noto Sans Bengali',
  'Hind Siliguri',
  'SolaimanLipi',
  'Kalpurush',
  'Arial',
  'Helvetica',
  'Georgia',
  'Courier New',
  'Times New Roman',
];

const HORIZONTAL_ALIGNMENTS = [
  { value: 'left', label: 'L' },
  { value: 'center', label: 'C' },
  { value: 'right', label: 'R' },
] as const;
const VERTICAL_ALIGNMENTS = [
  { value: 'top', label: 'T' },
  { value: 'middle', label: 'M' },
  { value: 'bottom', label: 'B' },
] as const;

export function TextProperties({ element }: { element: PrintElement }) {
  return (
    <>
      <ContentFields element={element} />
      <TextStyleFields element={element} />
    </>
  );
}

const ONE_TOKEN = /^\{([^}]+)\}$/;

function ContentFields({ element }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { updateElement } = useDesignEditor();
  const { id, kind, text = '', contentWhen } = element;
  const change = (changes: Changes<PrintElement>) => updateElement(id, changes);
  const token = ONE_TOKEN.exec(text)?.[1] ?? null;
  const fields = useFieldChoices(token ?? '');
  const isMixed = text !== '' && token === null;
  return (
    <>
      {kind === 'field' && (
        <SearchSelect
          clearable
          isView
          label={t('settings.designer.fieldPicker')}
          classNames={{ label: classes.lineLabel }}
          data={fields}
          value={token}
          // Doesn't replace a text that combines several parts.
          onChange={(key) => !isMixed && change({ text: key ? `{${key}}` : '' })}
        />
      )}
      <Textarea
        // Grows by CSS: `autosize` would measure it, which forces a layout of the whole page each time.
        rows={2}
        label={t('settings.designer.content')}
        description={t(
          kind === 'field' ? 'settings.designer.contentHintField' : 'settings.designer.contentHint',
        )}
        classNames={{ label: classes.lineLabel, input: classes.growing }}
        inputWrapperOrder={['label', 'input', 'description']}
        value={text}
        onChange={(event) => change({ text: event.currentTarget.value })}
      />
      <ConditionFields
        label={t('settings.designer.condContent')}
        none={t('settings.designer.condNone')}
        condition={contentWhen}
        onChange={(condition) =>
          change(
            condition
              ? { contentWhen: condition }
              : { contentWhen: undefined, contentThen: undefined, contentElse: undefined },
          )
        }
      />
      {contentWhen && (
        <>
          <TextInput
            label={t('settings.designer.condThen')}
            classNames={{ label: classes.lineLabel }}
            value={element.contentThen ?? ''}
            onChange={(event) => change({ contentThen: event.currentTarget.value })}
          />
          <TextInput
            label={t('settings.designer.condElse')}
            description={t('settings.designer.condElseHint')}
            classNames={{ label: classes.lineLabel }}
            value={element.contentElse ?? ''}
            onChange={(event) => change({ contentElse: event.currentTarget.value || undefined })}
          />
        </>
      )}
    </>
  );
}

function TextStyleFields({ element: { id, style = {} } }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { updateStyle } = useDesignEditor();
  const change = (changes: Changes<PrintElementStyle>) => updateStyle(id, changes);
  const fontStyles = [
    { key: 'bold', label: t('settings.designer.bold'), Icon: IconBold },
    { key: 'italic', label: t('settings.designer.italic'), Icon: IconItalic },
    { key: 'underline', label: t('settings.designer.underline'), Icon: IconUnderline },
  ] as const;
  return (
    <>
      <ChoiceLine
        label={t('settings.designer.font')}
        data={DESIGNER_FONTS}
        value={style.fontFamily ?? 'Noto Sans Bengali'}
        onChange={(fontFamily) => change({ fontFamily })}
      />
      <NumberLine
        label={t('settings.designer.fontSize')}
        value={style.fontSizePt ?? 10}
        decimals={1}
        fallback={10}
        min={5}
        max={72}
        onChange={(fontSizePt) => change({ fontSizePt })}
      />
      {/* Left-to-right in all languages, like the page. */}
      <div className={classes.letterLooks} dir="ltr">
        <div className={classes.toggles}>
          {fontStyles.map(({ key, label, Icon }) => (
            <label key={key} className={classes.toggle} title={label}>
              <input
                type="checkbox"
                aria-label={label}
                checked={style[key] ?? false}
                onChange={(event) => change({ [key]: event.currentTarget.checked })}
              />
              <Icon size={16} stroke={1.6} />
            </label>
          ))}
        </div>
        <Segments
          label="Left, center, right"
          data={HORIZONTAL_ALIGNMENTS}
          value={style.align ?? 'left'}
          onChange={(align) => change({ align })}
        />
        <Segments
          label="Top, middle, bottom"
          data={VERTICAL_ALIGNMENTS}
          value={style.valign ?? 'top'}
          onChange={(valign) => change({ valign })}
        />
      </div>
      <ColorLine
        label={t('settings.designer.textColor')}
        value={style.color ?? '#000000'}
        onChange={(color) => change({ color })}
      />
      <ColorLine
        label={t('settings.designer.bgColor')}
        value={style.backgroundColor ?? ''}
        onChange={(backgroundColor) => change({ backgroundColor: backgroundColor || undefined })}
      />
      <NumberLine
        label={t('settings.designer.lineHeight')}
        value={style.lineHeight ?? 1.25}
        decimals={2}
        step={0.05}
        fallback={1.25}
        min={0.8}
        max={3}
        onChange={(lineHeight) => change({ lineHeight })}
      />
      <NumberLine
        label={t('settings.designer.opacity')}
        value={style.opacity ?? 1}
        decimals={2}
        step={0.1}
        fallback={1}
        min={0}
        max={1}
        onChange={(opacity) => change({ opacity })}
      />
      <SwitchLine
        label={t('settings.designer.wrap')}
        checked={style.wrap !== false}
        onChange={(wrap) => change({ wrap })}
      />
      <SwitchLine
        label={t('settings.designer.autoFit')}
        checked={style.autoFit ?? false}
        onChange={(autoFit) => change({ autoFit })}
      />
      <ChoiceLine
        label={t('settings.designer.overflowMode')}
        data={[
          { value: 'wrap', label: t('settings.designer.overflowWrap') },
          { value: 'shrink', label: t('settings.designer.overflowShrink') },
          { value: 'clip', label: t('settings.designer.overflowClip') },
        ]}
        value={style.overflowMode ?? 'wrap'}
        onChange={(mode) => change({ overflowMode: mode as PrintElementStyle['overflowMode'] })}
      />
      <ChoiceLine
        label={t('settings.designer.textCase')}
        data={[
          { value: 'none', label: 'Aa' },
          { value: 'upper', label: 'AA' },
          { value: 'lower', label: 'aa' },
          { value: 'title', label: 'Aa Bb' },
        ]}
        value={style.textCase ?? 'none'}
        onChange={(textCase) => change({ textCase: textCase as PrintElementStyle['textCase'] })}
      />
      <NumberLine
        label={t('settings.designer.letterSpacing')}
        value={style.letterSpacingPt ?? 0}
        decimals={1}
        step={0.5}
        fallback={0}
        min={0}
        onChange={(spacing) => change({ letterSpacingPt: spacing || undefined })}
      />
    </>
  );
}
