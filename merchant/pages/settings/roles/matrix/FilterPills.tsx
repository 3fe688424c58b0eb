import { UnstyledButton } from '@mantine/core';
import { useId } from 'react';
import classes from './Matrix.module.css';

interface FilterPillsProps {
  title: string;
  pills: readonly { value: string; label: string; count?: number }[];
  selected: string;
  onSelect(value: string): void;
}

/** Single choice from a few options that are all visible. */
export function FilterPills({ title, pills, selected, onSelect }: FilterPillsProps) {
  const id = useId();
  return (
    <div className={classes.filter}>
      <span id={id} className={classes.filterTitle}>
        {title}
      </span>
      {/* biome-ignore lint/a11y/useSemanticElements: the label is outside of the group */}
      <div role="group" aria-labelledby={id} className={classes.pills}>
        {pills.map(({ value, label, count }) => (
          <UnstyledButton
            key={value}
            className={classes.pill}
            aria-pressed={value === selected}
            onClick={() => onSelect(value)}
          >
            {label}
            {count !== undefined && <span className={classes.pillCount}> ({count})</span>}
          </UnstyledButton>
        ))}
      </div>
    </div>
  );
}
