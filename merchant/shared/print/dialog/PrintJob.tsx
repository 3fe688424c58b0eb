import { useEffect, useRef } from 'react';
import { today } from '../../../../common/values/days';
import { PrintableOrders, type PrintInput } from '../PrintableOrders';
import { printPages } from '../printPages';

/**
 * Draws all pages out of sight and prints them. Only then: hundreds of pages that follow every change of the settings
 * would make typing slow.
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
