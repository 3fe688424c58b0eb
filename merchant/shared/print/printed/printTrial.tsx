import '@mantine/core/styles.css';
import '../../../styles.css';
import { createRef } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { PrintableOrders, type PrintableOrdersProps } from '../PrintableOrders';
import { printPages } from '../printPages';

/** For tests: a page that only prints orders. */

const ref = createRef<HTMLDivElement>();
const container = document.createElement('div');
document.body.append(container);
const root = createRoot(container);

/** Returns the milliseconds until the print dialog would open. */
async function printOrders(props: PrintableOrdersProps): Promise<number> {
  const start = performance.now();
  flushSync(() => root.render(<PrintableOrders ref={ref} {...props} />));
  if (ref.current) await printPages(ref.current, 'orders');
  return performance.now() - start;
}

declare global {
  interface Window {
    printOrders: typeof printOrders;
  }
}
window.printOrders = printOrders;
