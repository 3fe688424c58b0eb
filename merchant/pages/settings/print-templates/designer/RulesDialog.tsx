import { ActionIcon, Button, Modal, NativeSelect, Text, TextInput } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconX from '@tabler/icons-react/icons/IconX';
import { useTranslation } from 'react-i18next';
import type { AssignRule } from '../../../../api/print/printTemplates';
import { PRINT_FIELD_GROUPS } from '../../../../shared/print/engine/fields';
import { takesValue, useFieldLabel, useOperatorChoices } from './fieldChoices';
import classes from './rules.module.css';

interface RulesDialogProps {
  opened: boolean;
  onClose(): void;
  rules: readonly AssignRule[];
  onChange(rules: readonly AssignRule[]): void;
}

/** Rules by which the print dialog selects the template automatically. */
export function RulesDialog({ opened, onClose, rules, onChange }: RulesDialogProps) {
  const { t } = useTranslation();
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      title={t('settings.designer.assignRules')}
      size={560}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
    >
      <Text size="sm" c="dimmed">
        {t('settings.designer.assignRulesHint')}
      </Text>
      <div className={classes.rules}>
        {rules.map((rule, ruleIndex) => (
          <Rule
            // biome-ignore lint/suspicious/noArrayIndexKey: rules have no id, and two may be equal
            key={ruleIndex}
            rule={rule}
            onChange={(changes) =>
              onChange(rules.map((one, index) => (index === ruleIndex ? { ...one, ...changes } : one)))
            }
            onRemove={() => onChange(rules.filter((_, index) => index !== ruleIndex))}
          />
        ))}
      </div>
      <Button
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={() => onChange([...rules, { field: 'order.source', op: '=', value: '' }])}
      >
        {t('settings.designer.addRule')}
      </Button>
    </Modal>
  );
}

interface RuleProps {
  rule: AssignRule;
  onChange(changes: Partial<AssignRule>): void;
  onRemove(): void;
}

function Rule({ rule: { field, op, value = '' }, onChange, onRemove }: RuleProps) {
  const { t } = useTranslation();
  const labelOf = useFieldLabel();
  const fields = PRINT_FIELD_GROUPS.flatMap((group) =>
    group.fields.map((one) => ({ value: one.key, label: `${group.label}: ${labelOf(one)}` })),
  );
  return (
    <div className={classes.rule}>
      <NativeSelect
        aria-label={t('settings.designer.fieldPicker')}
        data={fields}
        value={field}
        onChange={(event) => onChange({ field: event.currentTarget.value })}
      />
      <NativeSelect
        aria-label={t('settings.designer.showWhen')}
        data={useOperatorChoices()}
        value={op}
        onChange={(event) => onChange({ op: event.currentTarget.value as AssignRule['op'] })}
      />
      {takesValue(op) ? (
        <TextInput
          aria-label={t('settings.designer.condValue')}
          value={value}
          onChange={(event) => onChange({ value: event.currentTarget.value })}
        />
      ) : (
        <span />
      )}
      <ActionIcon aria-label={t('common.remove')} onClick={onRemove}>
        <IconX size={16} stroke={1.6} />
      </ActionIcon>
    </div>
  );
}
