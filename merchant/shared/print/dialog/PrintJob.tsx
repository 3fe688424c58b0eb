import { useEffect, useRef } from 'react';
import { today } from '../../../../common/values/days';
import { PrintableOrders, type PrintInput } from '../PrintableOrders';
import { printPages } from '../printPages';

/**
 * Renders all pages off-screen and prints them. Only mounted for printing: updating hundreds of pages with every
 * change of the settings would make typing slow.
 */
export function PrintJob({ onDone, ...pages }: PrintInput & { onDone(): void }) {
  const root = useRef<HTMLDivElement>(null);
  const done = useRef(onDone);
  useEffect(() => {
    if (root.current) {
      void printPages(root.current, `brimvale-invoices-${today()}`).finally(() => done.current());
    }
  }, []);
  return <PrintableOrders ref={root} {...pages} />;
}
