import { Table, type TableProps } from '@mantine/core';

interface PanelTableProps extends TableProps {
  minWidth: number;
}

/** A table inside a card; what does not fit scrolls sideways. */
export const PanelTable = ({ minWidth, ...table }: PanelTableProps) => (
  <Table.ScrollContainer minWidth={minWidth} scrollAreaProps={{ offsetScrollbars: 'present' }}>
    <Table striped fz="xs" horizontalSpacing={6} {...table} />
  </Table.ScrollContainer>
);
