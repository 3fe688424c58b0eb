import { ActionIcon, TextInput } from '@mantine/core';
import IconHeading from '@tabler/icons-react/icons/IconHeading';
import IconNotebook from '@tabler/icons-react/icons/IconNotebook';
import IconSum from '@tabler/icons-react/icons/IconSum';
import IconTag from '@tabler/icons-react/icons/IconTag';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../common/office/form/getChoices';
import { chartQueries } from '../../../api/books/chart';
import { useTranslation } from '../../../frame/useTranslation';
import { IdSelect } from '../../../shared/pickers/IdSelect';
import classes from './designer.module.css';
import { type LayoutRow, withoutRow } from './layoutRows';

const ICONS = { header: IconHeading, account: IconNotebook, category: IconTag, total: IconSum };

interface LayoutRowsProps {
  rows: readonly LayoutRow[];
  /** The row that has just been added: it gets the focus. */
  added: number | undefined;
  onChange(rows: LayoutRow[]): void;
}

/** The rows in the order of the statement. */
export function LayoutRows({ rows, added, onChange }: LayoutRowsProps) {
  const { t } = useTranslation();
  const change = (id: number, changes: Partial<LayoutRow>) =>
    onChange(rows.map((row) => (row.id === id ? { ...row, ...changes } : row)));
  return (
    <div className={classes.rows}>
      <div className={classes.heads} aria-hidden>
        <span>{t('common.field.caption')}</span>
        <span>
          {t('reportDesigner.account')} / {t('reportDesigner.category')}
        </span>
      </div>
      <ol>
        {rows.map(({ id, seq, row_type, ref_id, caption }) => {
          const Icon = ICONS[row_type];
          const choice = { value: ref_id, onChange: (ref: number | null) => change(id, { ref_id: ref }) };
          return (
            <li key={id} className={classes.row} data-type={row_type}>
              <span className={classes.type}>
                <span>{seq}</span>
                <Icon size={16} stroke={1.6} aria-hidden />
                {t(`reportDesigner.rowTypes.${row_type}`)}
              </span>
              <TextInput
                ref={id === added ? focus : undefined}
                aria-label={t('common.field.caption')}
                placeholder={t('common.field.caption')}
                value={caption}
                onChange={({ currentTarget }) => change(id, { caption: currentTarget.value })}
              />
              {row_type === 'account' && <AccountChoice {...choice} />}
              {row_type === 'category' && <CategoryChoice {...choice} />}
              <ActionIcon
                className={classes.remove}
                variant="subtle"
                aria-label={t('common.actions.remove')}
                onClick={() => onChange(withoutRow(rows, id))}
              >
                <IconTrash size={18} stroke={1.6} />
              </ActionIcon>
            </li>
          );
        })}
      </ol>
    </div>
  );
}

const focus = (input: HTMLInputElement | null) => input?.focus();

interface ChoiceProps {
  value: number | null;
  onChange(id: number | null): void;
}

/** Includes inactive accounts, as a statement may cover the past. */
function AccountChoice(choice: ChoiceProps) {
  const { t } = useTranslation();
  const accounts = useQuery(chartQueries.accounts());
  const choices = (accounts.data ?? []).map(({ id, code, name, name_bn }) => ({
    id,
    label: `${code} — ${name}`,
    otherName: name_bn ?? '',
  }));
  const label = t('reportDesigner.account');
  return (
    <IdSelect
      {...getChoices(accounts).field}
      {...choice}
      aria-label={label}
      placeholder={label}
      choices={choices}
    />
  );
}

function CategoryChoice(choice: ChoiceProps) {
  const { t } = useTranslation();
  const categories = useQuery(chartQueries.categories());
  const choices = (categories.data ?? []).map(({ id, name, name_bn }) => ({
    id,
    label: name,
    otherName: name_bn ?? '',
  }));
  const label = t('reportDesigner.category');
  return (
    <IdSelect
      {...getChoices(categories).field}
      {...choice}
      aria-label={label}
      placeholder={label}
      choices={choices}
    />
  );
}
