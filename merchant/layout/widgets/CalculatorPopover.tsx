import { ActionIcon, Popover, Tabs } from '@mantine/core';
import IconCalculator from '@tabler/icons-react/icons/IconCalculator';
import { useTranslation } from 'react-i18next';
import { CalculatorKeypad } from './calculator/CalculatorKeypad';
import {
  DiscountCalculator,
  MarginCalculator,
  PriceCompareCalculator,
  VatCalculator,
} from './calculator/CalculatorTools';

const TOOLS = [
  { name: 'calc', label: 'calc.tabCalc', Tool: CalculatorKeypad },
  { name: 'discount', label: 'calc.tabDiscount', Tool: DiscountCalculator },
  { name: 'margin', label: 'calc.tabMargin', Tool: MarginCalculator },
  { name: 'vat', label: 'calc.tabVat', Tool: VatCalculator },
  { name: 'compare', label: 'calc.tabCompare', Tool: PriceCompareCalculator },
] as const;

export function CalculatorPopover({ compact = false }: { compact?: boolean }) {
  const { t } = useTranslation();
  return (
    <Popover width={320} position="bottom-end" trapFocus returnFocus>
      <Popover.Target>
        <ActionIcon aria-label={t('calc.title')} title={t('calc.title')} data-testid="header-calculator">
          <IconCalculator size={compact ? 16 : 18} stroke={1.6} />
        </ActionIcon>
      </Popover.Target>
      <Popover.Dropdown>
        {/* Unmounted when it closes, so the calculator always starts empty. */}
        <Tabs defaultValue="calc" variant="pills">
          <Tabs.List grow mb="sm">
            {TOOLS.map(({ name, label }) => (
              <Tabs.Tab key={name} value={name} px={6} py={6}>
                {t(label)}
              </Tabs.Tab>
            ))}
          </Tabs.List>
          {TOOLS.map(({ name, Tool }) => (
            <Tabs.Panel key={name} value={name}>
              <Tool />
            </Tabs.Panel>
          ))}
        </Tabs>
      </Popover.Dropdown>
    </Popover>
  );
}
