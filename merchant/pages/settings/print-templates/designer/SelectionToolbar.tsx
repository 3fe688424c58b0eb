import type { Icon } from '@tabler/icons-react';
import IconArrowBarToDown from '@tabler/icons-react/icons/IconArrowBarToDown';
import IconArrowBarToUp from '@tabler/icons-react/icons/IconArrowBarToUp';
import IconArrowDown from '@tabler/icons-react/icons/IconArrowDown';
import IconArrowUp from '@tabler/icons-react/icons/IconArrowUp';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import IconLayoutAlignBottom from '@tabler/icons-react/icons/IconLayoutAlignBottom';
import IconLayoutAlignCenter from '@tabler/icons-react/icons/IconLayoutAlignCenter';
import IconLayoutAlignLeft from '@tabler/icons-react/icons/IconLayoutAlignLeft';
import IconLayoutAlignMiddle from '@tabler/icons-react/icons/IconLayoutAlignMiddle';
import IconLayoutAlignRight from '@tabler/icons-react/icons/IconLayoutAlignRight';
import IconLayoutAlignTop from '@tabler/icons-react/icons/IconLayoutAlignTop';
import IconLayoutDistributeHorizontal from '@tabler/icons-react/icons/IconLayoutDistributeHorizontal';
import IconLayoutDistributeVertical from '@tabler/icons-react/icons/IconLayoutDistributeVertical';
import IconLink from '@tabler/icons-react/icons/IconLink';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import IconUnlink from '@tabler/icons-react/icons/IconUnlink';
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import type { PrintElement } from '../../../../api/print/printLayout';
import type { TextKey } from '../../../../frame/textKey';
import {
  type AlignMode,
  alignElements,
  applyZOrder,
  distributeElements,
  type ZOperation,
} from '../../../../shared/print/engine/arrange';
import classes from './designer.module.css';
import type { Editing } from './editing';
import { groupElements, ungroupElements } from './operations';
import { ToolbarIconButton } from './ToolbarIconButton';
import { useDesign, useDesignEditor } from './useDesign';

type Ids = ReadonlySet<string>;
type Arrange = (elements: PrintElement[], selected: Ids) => PrintElement[];

interface Tool {
  key: TextKey;
  icon: Icon;
  /** Minimum number of selected elements. */
  minSelected: number;
  arrange: Arrange;
}

const align = (mode: AlignMode, key: TextKey, icon: Icon): Tool => ({
  key,
  icon,
  minSelected: 2,
  arrange: (elements, selected) => alignElements(elements, selected, mode),
});
const distribute = (axis: 'h' | 'v', key: TextKey, icon: Icon): Tool => ({
  key,
  icon,
  minSelected: 3,
  arrange: (elements, selected) => distributeElements(elements, selected, axis),
});
const stack = (operation: ZOperation, key: TextKey, icon: Icon): Tool => ({
  key,
  icon,
  minSelected: 1,
  arrange: (elements, selected) => applyZOrder(elements, selected, operation),
});

const GROUPS: readonly Tool[][] = [
  [
    align('left', 'settings.designer.alignLeft', IconLayoutAlignLeft),
    align('centerX', 'settings.designer.alignCenterX', IconLayoutAlignCenter),
    align('right', 'settings.designer.alignRight', IconLayoutAlignRight),
  ],
  [
    align('top', 'settings.designer.alignTop', IconLayoutAlignTop),
    align('middleY', 'settings.designer.alignMiddleY', IconLayoutAlignMiddle),
    align('bottom', 'settings.designer.alignBottom', IconLayoutAlignBottom),
  ],
  [
    distribute('h', 'settings.designer.distributeH', IconLayoutDistributeVertical),
    distribute('v', 'settings.designer.distributeV', IconLayoutDistributeHorizontal),
  ],
  [
    stack('front', 'settings.designer.toFront', IconArrowBarToUp),
    stack('forward', 'settings.designer.forward', IconArrowUp),
    stack('backward', 'settings.designer.backward', IconArrowDown),
    stack('back', 'settings.designer.toBack', IconArrowBarToDown),
  ],
];

const hasGroupSelected = ({ layout, selection }: Editing) =>
  layout.elements.some(({ id, groupId }) => groupId !== undefined && selection.includes(id));

/**
 * Tools for the selected elements. It is always left-to-right, like the page. It is hidden rather than unmounted, so
 * that a click on the page shows the selection without a delay.
 */
export function SelectionToolbar() {
  const { t } = useTranslation();
  const editor = useDesignEditor();
  const count = useDesign(({ selection }) => selection.length);
  const hasGroup = useDesign(hasGroupSelected);
  const actions = useMemo(() => {
    const { edit, selected } = editor;
    return {
      groups: GROUPS.map((tools) =>
        tools.map(({ arrange, ...tool }) => ({
          ...tool,
          apply: () => edit((layout) => ({ ...layout, elements: arrange(layout.elements, selected()) })),
        })),
      ),
      group: () => edit((layout) => groupElements(layout, selected())),
      ungroup: () => edit((layout) => ungroupElements(layout, selected())),
    };
  }, [editor]);
  return (
    <div className={classes.selectionTools} role="toolbar" dir="ltr" hidden={count === 0}>
      {actions.groups.map((tools) => (
        <span key={tools[0]?.key} className={classes.toolGroup}>
          {tools.map(({ key, icon, minSelected, apply }) => (
            <ToolbarIconButton
              key={key}
              label={t(key)}
              icon={icon}
              disabled={count < minSelected}
              onClick={apply}
            />
          ))}
        </span>
      ))}
      <span className={classes.toolGroup}>
        <ToolbarIconButton
          label={t('settings.designer.group')}
          icon={IconLink}
          disabled={count < 2}
          onClick={actions.group}
        />
        <ToolbarIconButton
          label={t('settings.designer.ungroup')}
          icon={IconUnlink}
          disabled={!hasGroup}
          onClick={actions.ungroup}
        />
      </span>
      <span className={classes.toolGroup}>
        <ToolbarIconButton
          label={t('settings.designer.duplicate')}
          icon={IconCopy}
          onClick={editor.duplicate}
        />
        <ToolbarIconButton
          label={t('common.delete')}
          icon={IconTrash}
          color="var(--mantine-color-red-text)"
          onClick={editor.remove}
        />
      </span>
    </div>
  );
}
