import { ActionIcon, Badge, Button, Menu, Table } from '@mantine/core';
import IconDots from '@tabler/icons-react/icons/IconDots';
import IconRulerMeasure from '@tabler/icons-react/icons/IconRulerMeasure';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import { formatterOf } from '../../../../../common/office/values/dates';
import { type PrintTemplate, printTemplateChanges } from '../../../../api/print/printTemplates';
import { useAuthStore } from '../../../../frame/session';
import { paperSizesForCategory } from '../../../../shared/print/engine/paper';
import classes from './templates.module.css';

interface TemplateRowProps {
  template: PrintTemplate;
  onDelete(): void;
}

export function TemplateRow({ template, onDelete }: TemplateRowProps) {
  const { id, name, category, size_key, status, is_default } = template;
  const { t } = useTranslation();
  const canManage = useAuthStore((state) => state.permissions.has('action.settings.print_templates.manage'));
  const canPublish = useAuthStore((state) =>
    state.permissions.has('action.settings.print_templates.publish'),
  );
  const makeDefault = useChange(printTemplateChanges.save);
  const publish = useChange(printTemplateChanges.save);
  const { duplicate, ...copying } = useDuplicate(template);

  const paper = paperSizesForCategory(category).find(({ key }) => key === size_key);
  const isDraft = status === 'draft';
  const failure = [makeDefault, publish, copying].find(({ error }) => error !== null);
  const more: RowAction[] = [
    ...(canManage
      ? [{ text: t('settings.printTemplatesDuplicate'), isBusy: copying.isPending, act: duplicate }]
      : []),
    ...(canPublish
      ? [
          {
            text: t(isDraft ? 'settings.printTemplatesPublish' : 'settings.printTemplatesUnpublish'),
            isBusy: publish.isPending,
            act: () =>
              publish.press({ id, opened: { status }, edited: { status: isDraft ? 'published' : 'draft' } }),
          },
        ]
      : []),
    ...(canManage ? [{ text: t('common.delete'), isRed: true, act: onDelete }] : []),
  ];

  return (
    <>
      <Table.Tr className={classes.row}>
        <Table.Td className={classes.nameCell}>
          <span dir="auto" className={classes.strong}>
            {name}
          </span>
          {isDraft && (
            <Badge color="gray" ms="xs">
              {t('settings.printTemplatesDraft')}
            </Badge>
          )}
        </Table.Td>
        <Table.Td className={classes.sizeCell}>
          {size_key === 'custom' ? t('settings.designer.customSize') : <Ltr>{paper?.label ?? size_key}</Ltr>}
        </Table.Td>
        <Table.Td className={classes.defaultCell}>
          {is_default && <Badge color="teal">{t('settings.printTemplatesDefault')}</Badge>}
          {!is_default && canManage && (
            <Button
              variant="subtle"
              color="gray"
              size="xs"
              className={classes.quiet}
              loading={makeDefault.isPending}
              onClick={() => makeDefault.press({ id, opened: { is_default }, edited: { is_default: true } })}
            >
              {t('settings.printTemplatesSetDefault')}
            </Button>
          )}
        </Table.Td>
        <Table.Td className={classes.actionCell}>
          <div className={classes.actions}>
            {canManage && (
              <>
                <Button
                  component={Link}
                  to={`/settings/print-templates/${id}/designer`}
                  size="xs"
                  leftSection={<IconRulerMeasure size={16} stroke={1.6} />}
                >
                  {t('settings.printTemplatesDesigner')}
                </Button>
                <Button
                  component={Link}
                  to={`/settings/print-templates/${id}`}
                  variant="subtle"
                  color="gray"
                  size="xs"
                  className={classes.quiet}
                >
                  {t('settings.printTemplatesCustomize')}
                </Button>
              </>
            )}
            <MoreActions name={name} actions={more} />
          </div>
        </Table.Td>
      </Table.Tr>
      {failure && (
        <Table.Tr className={classes.failureRow}>
          <Table.Td colSpan={4}>
            <FailureAlert title={t('common.error')} error={failure.error} />
          </Table.Td>
        </Table.Tr>
      )}
    </>
  );
}

const formatClock = formatterOf('en-GB', { timeStyle: 'medium' });

/** Copies have the time in their name. A retry after a lost response keeps it, and creates no second copy. */
function useDuplicate({ category, size_key, name, style, field_selection, logo_url }: PrintTemplate) {
  const copyName = useRef<string | null>(null);
  const { press, ...copying } = useChange(printTemplateChanges.create, {
    onDone() {
      copyName.current = null;
    },
  });
  return {
    ...copying,
    duplicate() {
      copyName.current ??= `${name} (copy ${formatClock(new Date().toISOString()).replaceAll(':', '-')})`;
      press({ category, size_key, name: copyName.current, style, field_selection, logo_url });
    },
  };
}

interface RowAction {
  text: string;
  isBusy?: boolean;
  isRed?: boolean;
  act(): void;
}

/** Shown as buttons, or in a menu on phones. */
function MoreActions({ name, actions }: { name: string; actions: readonly RowAction[] }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  if (!isPhone) {
    return actions.map(({ text, isBusy, isRed, act }) => (
      <Button
        key={text}
        variant="subtle"
        color={isRed ? 'red' : 'gray'}
        size="xs"
        className={isRed ? classes.last : `${classes.quiet} ${classes.even}`}
        loading={isBusy}
        onClick={act}
      >
        {text}
      </Button>
    ));
  }
  if (actions.length === 0) return null;
  return (
    <Menu position="bottom-end">
      <Menu.Target>
        <ActionIcon
          variant="default"
          size="input-sm"
          aria-label={`${t('common.actions')}: ${name}`}
          loading={actions.some(({ isBusy }) => isBusy)}
        >
          <IconDots size={18} stroke={1.6} />
        </ActionIcon>
      </Menu.Target>
      <Menu.Dropdown>
        {actions.map(({ text, isRed, act }) => (
          <Menu.Item key={text} color={isRed ? 'red' : undefined} onClick={act}>
            {text}
          </Menu.Item>
        ))}
      </Menu.Dropdown>
    </Menu>
  );
}
