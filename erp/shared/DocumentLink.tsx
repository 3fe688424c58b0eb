import { Anchor } from '@mantine/core';
import type { ReactNode } from 'react';
import { Link } from 'react-router';

/** The pages of documents, by the service's document type. */
const PAGES: Readonly<Record<string, string>> = {
  invoice: '/invoices',
  vendor_bill: '/ap/bills',
  entry: '/entries',
  expense_report: '/expenses',
};

interface DocumentLinkProps {
  type: string;
  id: number | null;
  children: ReactNode;
}

export function DocumentLink({ type, id, children }: DocumentLinkProps) {
  const page = PAGES[type];
  if (!page || id === null) return children;
  return (
    <Anchor component={Link} to={`${page}/${id}`} inherit>
      {children}
    </Anchor>
  );
}
