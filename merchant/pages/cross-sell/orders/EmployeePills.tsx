import { useTranslation } from 'react-i18next';
import { ScrollStrip } from '../../../../common/office/ScrollStrip';
import { useEmployees } from '../../../shared/commissions/useEmployees';
import { employeePills } from './crossSellView';
import classes from './EmployeePills.module.css';

interface EmployeePillsProps {
  counts: Readonly<Record<string, number>>;
  /** An empty string means all employees. */
  value: string;
  onChange(employee: string): void;
}

export function EmployeePills({ counts, value, onChange }: EmployeePillsProps) {
  const { t } = useTranslation();
  const { all } = useEmployees();
  const pills = [
    { key: '', label: t('crossSell.statusAllEmployees'), count: counts.all ?? 0 },
    ...employeePills(counts, all).map(({ id, ...pill }) => ({ key: String(id), ...pill })),
  ];
  return (
    <ScrollStrip className={classes.strip}>
      {pills.map(({ key, label, count }) => (
        <button
          key={key}
          type="button"
          className={classes.pill}
          title={label}
          aria-pressed={key === value}
          onClick={() => onChange(key)}
        >
          <bdi>{label}</bdi>
          <span>{count}</span>
        </button>
      ))}
    </ScrollStrip>
  );
}
