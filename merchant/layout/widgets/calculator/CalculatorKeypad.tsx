import { Box, Button, SimpleGrid, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { keypadResult } from './calculations';
import { evaluateExpression } from './evaluateExpression';

const CALC_KEYPAD_ROWS = ['C⌫%÷', '789×', '456−', '123+', '0.'].map((row) => [...row]);
/** The characters for keys whose label isn't valid in an expression. */
const OPERATOR_SYMBOLS: Record<string, string> = { '÷': '/', '×': '*', '−': '-' };

export function CalculatorKeypad() {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  const [invalid, setInvalid] = useState(false);

  function enterKey(key: string) {
    setInvalid(false);
    if (key === 'C') setText('');
    else if (key === '⌫') setText(text.slice(0, -1));
    else setText(text + (OPERATOR_SYMBOLS[key] ?? key));
  }

  function calculate() {
    try {
      setText(keypadResult(evaluateExpression(text)));
      setInvalid(false);
    } catch {
      setInvalid(true);
    }
  }

  return (
    <Stack gap="xs">
      <Text
        component="output"
        dir="ltr"
        ta="end"
        size="xl"
        fw={600}
        className="crm-numbers"
        c={invalid ? 'red' : undefined}
        style={{ overflowWrap: 'anywhere' }}
      >
        {text || '0'}
      </Text>
      {/* The digits keep their places on right-to-left pages. */}
      <SimpleGrid cols={4} spacing={6} verticalSpacing={6} dir="ltr">
        {CALC_KEYPAD_ROWS.flat().map((key) => (
          <Button
            key={key}
            variant="light"
            color={key === 'C' ? 'red' : 'gray'}
            px={0}
            onClick={() => enterKey(key)}
          >
            {key}
          </Button>
        ))}
        <Box style={{ gridColumn: 'span 2' }}>
          <Button variant="light" color="teal" fullWidth onClick={calculate}>
            =
          </Button>
        </Box>
      </SimpleGrid>
      {invalid && (
        <Text c="red" size="xs" role="alert">
          {t('calc.invalid')}
        </Text>
      )}
    </Stack>
  );
}
