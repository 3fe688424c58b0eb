import { ActionIcon, Button, Group, Text } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconX from '@tabler/icons-react/icons/IconX';
import { useTranslation } from 'react-i18next';
import { NumberField } from '../../../../../common/office/NumberField';
import { ExactFigure } from '../../../../shared/catalogue/ExactFigure';
import { ItemChoice } from '../../shared/ItemChoice';
import { emptyLine, type FormLine, totalOf } from './orderForm';
import classes from './orders.module.css';

interface OrderLinesProps {
  lines: readonly FormLine[];
  onLines: (lines: FormLine[]) => void;
}

/** Products of an order, with quantity and cost. */
export function OrderLines({ lines, onLines }: OrderLinesProps) {
  const { t } = useTranslation();
  const total = totalOf(lines);
  const change = (key: number, fields: Partial<FormLine>) =>
    onLines(lines.map((line) => (line.key === key ? { ...line, ...fields } : line)));
  const field = ({ key, ...line }: FormLine, name: 'qty' | 'cost') => ({
    value: line[name],
    onChange: (text: string) => change(key, { [name]: text }),
  });

  return (
    <>
      {lines.map((line) => (
        <div key={line.key} className={classes.line} data-testid="order-line">
          <div className={classes.item}>
            <ItemChoice
              item={line.item}
              autoFocus={line.key > 0}
              onPick={(item) => change(line.key, { item })}
            />
          </div>
          <NumberField
            className={classes.amount}
            min={0.0001}
            label={t('inventory.purchasing.qty')}
            {...field(line, 'qty')}
          />
          <NumberField
            className={classes.amount}
            label={t('inventory.purchasing.unitCost')}
            {...field(line, 'cost')}
          />
          {lines.length > 1 && (
            <ActionIcon
              color="red"
              aria-label={t('inventory.purchasing.removeLine')}
              onClick={() => onLines(lines.filter(({ key }) => key !== line.key))}
            >
              <IconX size={18} stroke={1.6} />
            </ActionIcon>
          )}
        </div>
      ))}
      <Group justify="space-between">
        <Button
          leftSection={<IconPlus size={16} stroke={1.6} />}
          onClick={() => onLines([...lines, emptyLine(Math.max(0, ...lines.map(({ key }) => key)) + 1)])}
        >
          {t('inventory.purchasing.addLine')}
        </Button>
        {total && (
          <Text span>
            {t('inventory.purchasing.total')}: <ExactFigure value={total} strong />
          </Text>
        )}
      </Group>
    </>
  );
}
