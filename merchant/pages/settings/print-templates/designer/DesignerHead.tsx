import { ActionIcon, Badge, Button, Title } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconDeviceFloppy from '@tabler/icons-react/icons/IconDeviceFloppy';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import type { PrintTemplate } from '../../../../api/print/printTemplates';
import { hasCustomDesign } from '../../../../shared/print/engine/normalizeLayout';
import classes from './designer.module.css';
import { useDesign } from './useDesign';

interface DesignerHeadProps {
  template: PrintTemplate;
  isSaving: boolean;
  onSave(): void;
  children: ReactNode;
}

export function DesignerHead({ template, isSaving, onSave, children }: DesignerHeadProps) {
  const { name, category } = template;
  const { t } = useTranslation();
  const isDirty = useDesign((editing) => editing.isDirty);
  // Until a first design is saved, the built-in documents are printed.
  const hasDesign = useDesign(({ begun }) => hasCustomDesign(begun.style));
  const isInvoice = category === 'invoice';
  return (
    <div className={classes.head}>
      <ActionIcon
        component={Link}
        to={`/settings/print-templates${isInvoice ? '' : '?category=sticker'}`}
        aria-label={t('common.back')}
      >
        <IconArrowLeft size={18} stroke={1.6} className="crm-arrow" />
      </ActionIcon>
      <div className={classes.titles}>
        <Title order={1} size="h3" className={classes.name} title={name} dir="auto">
          {name}
        </Title>
        <div className={classes.marks}>
          <Badge color="gray">
            {t(isInvoice ? 'settings.printTemplatesInvoice' : 'settings.printTemplatesSticker')}
          </Badge>
          {isDirty && <Badge color="yellow">{t('settings.designer.unsaved')}</Badge>}
        </div>
      </div>
      <div className={classes.views}>{children}</div>
      <Button
        variant="filled"
        className={classes.save}
        leftSection={<IconDeviceFloppy size={16} stroke={1.6} />}
        disabled={!isDirty && hasDesign}
        loading={isSaving}
        onClick={onSave}
      >
        {t('settings.designer.save')}
      </Button>
    </div>
  );
}
