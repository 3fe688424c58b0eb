import { Button, Menu, Popover, Text } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import IconArrowForwardUp from '@tabler/icons-react/icons/IconArrowForwardUp';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { formatMoment } from '../../../../../common/office/values/dates';
import type { PrintTemplate } from '../../../../api/print/printTemplates';
import { normalizeLayout } from '../../../../shared/print/engine/normalizeLayout';
import { COURIER_LABEL_STYLES, courierLabelElements } from './courierLabel';
import classes from './designer.module.css';
import { ToolbarIconButton } from './ToolbarIconButton';
import { useDesign, useDesignEditor } from './useDesign';

interface ToolLineProps {
  template: PrintTemplate;
  /** Shown here on phones, where the header has no room for them. */
  views: ReactNode;
  children: ReactNode;
}

/** Always visible, so that the page doesn't move when an element is selected. */
export function DesignerToolbar({ template, views, children }: ToolLineProps) {
  const { t } = useTranslation();
  const { undo, redo, edit } = useDesignEditor();
  const canUndo = useDesign(({ past }) => past.length > 0);
  const canRedo = useDesign(({ future }) => future.length > 0);
  return (
    <div className={classes.toolLine}>
      <ToolbarIconButton label="Undo (Ctrl+Z)" icon={IconArrowBackUp} disabled={!canUndo} onClick={undo} />
      <ToolbarIconButton
        label="Redo (Ctrl+Shift+Z)"
        icon={IconArrowForwardUp}
        disabled={!canRedo}
        onClick={redo}
      />
      {views}
      <Menu position="bottom-start">
        <Menu.Target>
          <Button variant="subtle" color="gray" rightSection={<IconChevronDown size={16} stroke={1.6} />}>
            {t('settings.designer.courierPresets')}
          </Button>
        </Menu.Target>
        <Menu.Dropdown>
          {COURIER_LABEL_STYLES.map(({ key, label, title }) => (
            <Menu.Item
              key={key}
              onClick={() => edit((layout) => ({ ...layout, elements: courierLabelElements(title, layout) }))}
            >
              {label}
            </Menu.Item>
          ))}
        </Menu.Dropdown>
      </Menu>
      <History template={template} />
      {children}
    </div>
  );
}

function History({ template: { style, category, size_key } }: { template: PrintTemplate }) {
  const { t } = useTranslation();
  const { edit } = useDesignEditor();
  const versions = style?.designer_history ?? [];
  if (versions.length === 0) return null;
  return (
    <Popover width={320} position="bottom-start" trapFocus>
      <Popover.Target>
        <Button variant="subtle" color="gray">
          {t('settings.designer.history')}
        </Button>
      </Popover.Target>
      <Popover.Dropdown>
        <Text fw={600} size="sm" mb="xs">
          {t('settings.designer.historyTitle')}
        </Text>
        {versions.map(({ at, layout }) => (
          <div key={at} className={classes.version}>
            <time dateTime={at}>{formatMoment(at)}</time>
            <Button
              variant="subtle"
              size="xs"
              onClick={() => edit(() => normalizeLayout(layout, category, size_key))}
            >
              {t('settings.designer.restore')}
            </Button>
          </div>
        ))}
      </Popover.Dropdown>
    </Popover>
  );
}
