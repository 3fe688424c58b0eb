import { Anchor } from '@mantine/core';
import type { ReactNode } from 'react';
import { Link } from 'react-router';

/** The pages of the documents that tax comes from; the others have none. */
const PAGES: Readonly<Record<string, string>> = {
  invoice: '/invoices',
  vendor_bill: '/ap/bills',
  entry: '/entries',
};

interface DocumentLinkProps {
  type: string;
  id: number;
  children: ReactNode;
}

export function DocumentLink({ type, id, children }: DocumentLinkProps) {
  const page = PAGES[type];
  if (!page) return children;
  return (
    <Anchor component={Link} to={`${page}/${id}`} inherit>
      {children}
    </Anchor>
  );
}
