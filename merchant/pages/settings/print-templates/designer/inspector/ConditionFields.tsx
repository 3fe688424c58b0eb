/*
 * Edits a condition, held as one string, through separate inputs for field, operator and value.
 * The string is parsed on each render and rebuilt on each change, so the caller's copy is the one
 * that counts.
 */
import { TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { conditionText, parseCondition } from '../../../../../shared/print/engine/conditions';
import { takesValue, useFieldChoices, useOperatorChoices } from '../fieldChoices';
import { Choice } from './controls';

interface ConditionFieldsProps {
  label: string;
  /** Label of the option for no condition. */
  none: string;
  condition: string | undefined;
  /**
   * Gets undefined when the option for no condition is picked, otherwise the whole condition
   * rebuilt from its parts.
   */
  onChange(condition: string | undefined): void;
}

export function ConditionFields({ label, none, condition, onChange }: ConditionFieldsProps) {
  const { t } = useTranslation();
  const operators = useOperatorChoices();
  // A condition that yields no parts gives an empty key, which hides the operator and value
  // inputs. The first field picked is then stored with the operator nonempty.
  const { key, op, value } = parseCondition(condition) ?? { key: '', op: 'nonempty', value: '' };
  const fields = useFieldChoices(key);
  // Keeps a trailing space while typing, which conditions are stored without.
  const [typed, setTyped] = useState<string | null>(null);
  // Older templates may hold operators that are not offered.
  const offered = operators.some((one) => one.value === op) ? [] : [{ value: op, label: op }];
  return (
    <>
      <Choice
        label={label}
        data={[{ value: '', label: none }, ...fields]}
        value={key}
        onChange={(next) => onChange(next ? conditionText(next, op, value) : undefined)}
      />
      {key && (
        <Choice
          aria-label={`${label}: ${t('common.status')}`}
          data={[...operators, ...offered]}
          value={op}
          onChange={(next) => onChange(conditionText(key, next, value))}
        />
      )}
      {key && takesValue(op) && (
        <TextInput
          aria-label={t('settings.designer.condValue')}
          placeholder={t('settings.designer.condValue')}
          value={typed ?? value}
          onChange={(event) => {
            // The typed text wins over the parsed value until the input loses focus, and the
            // stored form shows again after that.
            setTyped(event.currentTarget.value);
            onChange(conditionText(key, op, event.currentTarget.value));
          }}
          onBlur={() => setTyped(null)}
        />
      )}
    </>
  );
}
