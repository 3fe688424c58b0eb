import { ActionIcon, Group, NativeSelect, Text, UnstyledButton } from '@mantine/core';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { buildPageList } from './buildPageList';
import classes from './TablePaginationFooter.module.css';

export interface TablePaginationFooterProps {
  startItem: number;
  endItem: number;
  total: number;
  /** The word behind the total, such as "orders". */
  entityLabel: string;
  pageSizes: readonly number[];
  pageSize: number;
  setPageSize: (size: number) => void;
  /** Counted from 0. */
  page: number;
  totalPages: number;
  /** By page index, for lists that are read cursor by cursor: a page without one cannot be gone to. */
  cursors?: readonly (string | null | undefined)[];
  canPrev: boolean;
  canNext: boolean;
  onPrev: () => void;
  onNext: () => void;
  onGoToPage: (page: number) => void;
  idPrefix?: string;
}

/** Stands under a table. Its words are English in every language. */
export function TablePaginationFooter(props: TablePaginationFooterProps) {
  const { startItem, endItem, total, entityLabel, idPrefix = 'order-queue-style-pagination' } = props;
  return (
    <div className={classes.footer}>
      <Group gap="xs">
        <span dir="ltr">
          Showing <b>{startItem}</b> to <b>{endItem}</b> of <b>{total}</b> {entityLabel}
        </span>
        <Text span inherit c="dimmed" aria-hidden>
          |
        </Text>
        <label dir="ltr" htmlFor={`${idPrefix}-page-size`}>
          Per page:
        </label>
        <NativeSelect
          id={`${idPrefix}-page-size`}
          size="xs"
          data={props.pageSizes.map(String)}
          value={props.pageSize}
          onChange={(event) => props.setPageSize(Number(event.currentTarget.value))}
        />
      </Group>
      <nav className={classes.pages} aria-label="Pages">
        <ActionIcon
          id={`${idPrefix}-prev`}
          size="input-xs"
          aria-label="Previous page"
          disabled={!props.canPrev}
          onClick={props.onPrev}
        >
          <IconChevronLeft size={16} stroke={1.6} />
        </ActionIcon>
        {buildPageList(props.totalPages, props.page).map((entry, place) =>
          entry === 'gap' ? (
            <span key={place < 3 ? 'gap-before' : 'gap-after'} className={classes.page}>
              …
            </span>
          ) : (
            <PageNumber key={entry} index={entry} {...props} />
          ),
        )}
        <ActionIcon
          id={`${idPrefix}-next`}
          size="input-xs"
          aria-label="Next page"
          disabled={!props.canNext}
          onClick={props.onNext}
        >
          <IconChevronRight size={16} stroke={1.6} />
        </ActionIcon>
      </nav>
    </div>
  );
}

function PageNumber({ index, page, cursors, onGoToPage }: TablePaginationFooterProps & { index: number }) {
  const isCurrent = index === page;
  const isKnown = !cursors || index === 0 || Boolean(cursors[index]);
  if (!isCurrent && !isKnown) return <span className={classes.page}>{index + 1}</span>;
  return (
    <UnstyledButton
      className={classes.page}
      aria-current={isCurrent ? 'page' : undefined}
      onClick={isCurrent ? undefined : () => onGoToPage(index)}
    >
      {index + 1}
    </UnstyledButton>
  );
}
