import { Tabs } from '@mantine/core';
import type { ComponentType } from 'react';

interface PageTabsProps<Panels extends Record<string, ComponentType>> {
  /** The content by tab name, in the order of the tabs. */
  tabs: Panels;
  value: keyof Panels & string;
  onChange(name: keyof Panels & string): void;
  label(name: keyof Panels & string): string;
}

/** The tabs of a page. Only the open one is mounted, so it loses its state when another one is opened. */
export function PageTabs<Panels extends Record<string, ComponentType>>({
  tabs,
  value,
  onChange,
  label,
}: PageTabsProps<Panels>) {
  const Panel = tabs[value] as ComponentType;
  return (
    <Tabs value={value} onChange={(name) => onChange(name as keyof Panels & string)}>
      <Tabs.List>
        {Object.keys(tabs).map((name) => (
          <Tabs.Tab key={name} value={name}>
            {label(name)}
          </Tabs.Tab>
        ))}
      </Tabs.List>
      <Tabs.Panel value={value} pt="md">
        <Panel key={value} />
      </Tabs.Panel>
    </Tabs>
  );
}
