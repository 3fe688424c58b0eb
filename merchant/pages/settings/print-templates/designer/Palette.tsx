import { Text, UnstyledButton } from '@mantine/core';
import type { Icon } from '@tabler/icons-react';
import IconBarcode from '@tabler/icons-react/icons/IconBarcode';
import IconBorderAll from '@tabler/icons-react/icons/IconBorderAll';
import IconCalendar from '@tabler/icons-react/icons/IconCalendar';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import IconLetterT from '@tabler/icons-react/icons/IconLetterT';
import IconListNumbers from '@tabler/icons-react/icons/IconListNumbers';
import IconMinus from '@tabler/icons-react/icons/IconMinus';
import IconPhoto from '@tabler/icons-react/icons/IconPhoto';
import IconPhotoStar from '@tabler/icons-react/icons/IconPhotoStar';
import IconQrcode from '@tabler/icons-react/icons/IconQrcode';
import IconSignature from '@tabler/icons-react/icons/IconSignature';
import IconTable from '@tabler/icons-react/icons/IconTable';
import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import type { ElementKind } from '../../../../api/print/printLayout';
import { customFieldQueries } from '../../../../api/settings/customFields';
import type { TextKey } from '../../../../frame/textKey';
import { PRINT_FIELD_GROUPS } from '../../../../shared/print/engine/fields';
import { useFieldLabel } from './fieldChoices';
import classes from './palette.module.css';
import { useDesignEditor } from './useDesign';

const ELEMENT_PALETTE: readonly [kind: ElementKind, label: TextKey, icon: Icon][] = [
  ['text', 'settings.designer.elText', IconLetterT],
  ['image', 'settings.designer.elImage', IconPhoto],
  ['logo', 'settings.designer.elLogo', IconPhotoStar],
  ['table', 'settings.designer.elTable', IconTable],
  ['box', 'settings.designer.elBox', IconBorderAll],
  ['line', 'settings.designer.elLine', IconMinus],
  ['qr', 'settings.designer.elQr', IconQrcode],
  ['barcode', 'settings.designer.elBarcode', IconBarcode],
  ['signature', 'settings.designer.elSignature', IconSignature],
  ['pageNumber', 'settings.designer.elPageNumber', IconListNumbers],
  ['date', 'settings.designer.elDate', IconCalendar],
];

/** Elements that can be added to the page. */
export const Palette = memo(function Palette() {
  const { t } = useTranslation();
  const { addKind } = useDesignEditor();
  return (
    <>
      <Text component="h2" className={classes.title}>
        {t('settings.designer.elements')}
      </Text>
      <div className={classes.elements}>
        {ELEMENT_PALETTE.map(([kind, label, Picture]) => (
          <UnstyledButton key={kind} className={classes.element} onClick={() => addKind(kind)}>
            <Picture size={16} stroke={1.6} />
            {t(label)}
          </UnstyledButton>
        ))}
      </div>
      <Text component="h2" className={classes.title}>
        {t('settings.designer.dynamicData')}
      </Text>
      <Bindings />
    </>
  );
});

function Bindings() {
  const { t, i18n } = useTranslation();
  const labelOf = useFieldLabel();
  const definitions = useQuery({
    ...customFieldQueries.definitions({ entity: 'order' }),
    staleTime: 300_000,
  });
  const [opened, setOpened] = useState<string | null>(null);
  const isBengali = i18n.language.startsWith('bn');
  const custom = (definitions.data ?? [])
    .filter(({ active }) => active !== false)
    .map(({ field_key, label_bn, label_en }) => ({
      key: `custom.${field_key}`,
      label: isBengali ? label_bn : label_en || label_bn,
    }));
  const groups = [
    ...(custom.length > 0
      ? [{ key: 'custom', label: t('settings.designer.customFields'), fields: custom }]
      : []),
    ...PRINT_FIELD_GROUPS.map((group) => ({
      key: group.key,
      label: labelOf(group),
      fields: group.fields.map((field) => ({ key: field.key, label: labelOf(field) })),
    })),
  ];
  return (
    <>
      <FailureAlert error={definitions.isError && t('common.error')} onRetry={() => definitions.refetch()} />
      {groups.map(({ key, label, fields }) => (
        <section key={key}>
          <UnstyledButton
            className={classes.group}
            aria-expanded={opened === key}
            onClick={() => setOpened(opened === key ? null : key)}
          >
            <span className={classes.chevron}>
              <IconChevronRight size={16} stroke={1.6} />
            </span>
            {label}
          </UnstyledButton>
          {opened === key && <Fields fields={fields} />}
        </section>
      ))}
    </>
  );
}

function Fields({ fields }: { fields: { key: string; label: string }[] }) {
  const { insertBinding } = useDesignEditor();
  return (
    <div className={classes.fields}>
      {fields.map(({ key, label }) => (
        <UnstyledButton key={key} className={classes.field} onClick={() => insertBinding(key)}>
          {label}
        </UnstyledButton>
      ))}
    </div>
  );
}
