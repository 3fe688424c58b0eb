import { ActionIcon, Group, NativeSelect, Text, UnstyledButton } from '@mantine/core';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { buildPageList } from './buildPageList';
import type { List } from './list';
import classes from './TablePaginationFooter.module.css';

interface TablePaginationFooterProps<Row> {
  list: List<Row>;
  /** The word after the total, such as "orders". */
  many: string;
}

const ID = 'order-queue-style-pagination';

/** Pagination below a table. Its texts are always in English. */
export function TablePaginationFooter<Row>({ list, many }: TablePaginationFooterProps<Row>) {
  const { address, page, pageCount, total, isLeast, rowsOnPage = list.rows.length, goTo } = list;
  const size = address.view.page_size;
  return (
    <div className={classes.footer}>
      <Group gap="xs">
        <span dir="ltr">
          Showing <b>{page * size + 1}</b> to <b>{page * size + rowsOnPage}</b> of{' '}
          <b>
            {total}
            {isLeast && '+'}
          </b>{' '}
          {many}
        </span>
        <Text span inherit c="dimmed" aria-hidden>
          |
        </Text>
        <label dir="ltr" htmlFor={`${ID}-page-size`}>
          Per page:
        </label>
        <NativeSelect
          id={`${ID}-page-size`}
          size="xs"
          data={address.pageSizes.map(String)}
          value={size}
          onChange={(event) => address.set({ page_size: Number(event.currentTarget.value) })}
        />
      </Group>
      <nav className={classes.pages} aria-label="Pages">
        <ActionIcon
          id={`${ID}-prev`}
          size="input-xs"
          aria-label="Previous page"
          disabled={page === 0}
          onClick={() => goTo(page - 1)}
        >
          <IconChevronLeft size={16} stroke={1.6} />
        </ActionIcon>
        {buildPageList(pageCount, page).map((entry, place) =>
          entry === 'gap' ? (
            <span key={place < 3 ? 'gap-before' : 'gap-after'} className={classes.page}>
              …
            </span>
          ) : (
            <PageNumber key={entry} index={entry} list={list} />
          ),
        )}
        <ActionIcon
          id={`${ID}-next`}
          size="input-xs"
          aria-label="Next page"
          disabled={page >= pageCount - 1}
          onClick={() => goTo(page + 1)}
        >
          <IconChevronRight size={16} stroke={1.6} />
        </ActionIcon>
      </nav>
    </div>
  );
}

function PageNumber<Row>({ index, list }: { index: number; list: List<Row> }) {
  const isCurrent = index === list.page;
  const isKnown = !list.cursors || index === 0 || Boolean(list.cursors[index]);
  if (!isCurrent && !isKnown) return <span className={classes.page}>{index + 1}</span>;
  return (
    <UnstyledButton
      className={classes.page}
      aria-current={isCurrent ? 'page' : undefined}
      onClick={isCurrent ? undefined : () => list.goTo(index)}
    >
      {index + 1}
    </UnstyledButton>
  );
}
