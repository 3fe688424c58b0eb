import { Button, Drawer } from '@mantine/core';
import IconAdjustmentsHorizontal from '@tabler/icons-react/icons/IconAdjustmentsHorizontal';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { TemplateCategory } from '../../../../api/print/printLayout';
import classes from './designer.module.css';
import { Inspector } from './inspector/Inspector';
import { Palette } from './Palette';
import { SelectionToolbar } from './SelectionToolbar';
import { primaryElement, useDesign } from './useDesign';

/** Opens the two panes as sheets, which leave the page visible. */
export function PhoneFooter({ category }: { category: TemplateCategory }) {
  const { t } = useTranslation();
  const kind = useDesign((editing) => primaryElement(editing)?.kind);
  const [opened, setOpened] = useState<'palette' | 'inspector' | null>(null);
  const inspected = t(kind ? `settings.designer.el_${kind}` : 'settings.designer.pageSetup');
  const sheet = {
    onClose: () => setOpened(null),
    position: 'bottom',
    size: '62%',
    withOverlay: false,
    lockScroll: false,
    trapFocus: false,
    closeOnClickOutside: false,
    closeButtonProps: { 'aria-label': t('newUpdate.close') },
    classNames: { content: classes.sheet },
  } as const;
  return (
    <>
      <div className={classes.phoneTools}>
        <SelectionToolbar />
      </div>
      <div className={classes.foot}>
        <Button leftSection={<IconPlus size={16} stroke={1.6} />} onClick={() => setOpened('palette')}>
          {t('settings.designer.elements')}
        </Button>
        <Button
          leftSection={<IconAdjustmentsHorizontal size={16} stroke={1.6} />}
          onClick={() => setOpened('inspector')}
        >
          {inspected}
        </Button>
      </div>
      <Drawer {...sheet} opened={opened === 'palette'} title={t('settings.designer.elements')}>
        <Palette />
      </Drawer>
      <Drawer {...sheet} opened={opened === 'inspector'} title={inspected}>
        <Inspector category={category} />
      </Drawer>
    </>
  );
}
