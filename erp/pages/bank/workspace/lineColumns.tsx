import { Button, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import type { ListColumn } from '../../../../common/office/table/list';
import type { MatchSuggestion, StatementLine } from '../../../api/treasury/bank';
import { RowMark } from '../../../shared/RowMark';
import { StatusBadge } from '../../../shared/StatusBadge';
import { lineColor, StatementAmount } from '../shared/statementLine';
import { candidateText, isOpen } from './statementRules';
import classes from './workspace.module.css';

/** How many candidates a line shows. */
const SHOWN = 3;
const TONES: Partial<Record<MatchSuggestion['kind'], string>> = {
  exact: 'success',
  near: 'warning',
  rule: 'info',
};

/** All buttons share one click handler on the list; `data-do` names a button's action. */
export const LINE_COLUMNS: ListColumn<StatementLine>[] = [
  {
    key: 'txn_date',
    label: () => 'Date',
    width: 112,
    stays: 'start',
    phone: [2, 'start'],
    cell: ({ id, txn_date, match_status }) => (
      <span data-line={id} className={classes.day}>
        <RowMark color={lineColor(match_status)} />
        <Ltr>{txn_date}</Ltr>
      </span>
    ),
  },
  {
    key: 'description',
    label: () => 'Description',
    width: 284,
    phone: [3, 'start'],
    cell: ({ description, match_status, suggestions }) => (
      <>
        <div dir="auto" className={classes.description}>
          {description ?? '—'}
        </div>
        {match_status !== 'matched' &&
          suggestions.slice(0, SHOWN).map((one, rank) => (
            // If another line takes the best candidate, the next one gets the same button, which keeps the focus.
            // biome-ignore lint/suspicious/noArrayIndexKey: candidates are known by their rank
            <Candidate key={rank} candidate={one} />
          ))}
      </>
    ),
  },
  {
    key: 'amount',
    label: () => 'Amount',
    width: 140,
    end: true,
    phone: [1, 'end'],
    cell: ({ amount }) => <StatementAmount value={amount} />,
  },
  {
    key: 'match_status',
    label: () => 'Status',
    width: 118,
    phone: [1, 'start'],
    cell: ({ match_status }) => <StatusBadge status={match_status} />,
  },
  {
    key: 'actions',
    label: () => 'Actions',
    width: 150,
    phone: [4, 'start'],
    holdsControls: true,
    cell: (line) => (
      <span className={classes.actions}>
        {isOpen(line) && (
          <>
            <Button size="compact-sm" data-do="adjust">
              Adjust
            </Button>
            <Button size="compact-sm" variant="subtle" color="gray" data-do="ignore">
              Ignore
            </Button>
          </>
        )}
        {line.match_status === 'matched' && (
          <Button size="compact-sm" data-do="void">
            Void
          </Button>
        )}
      </span>
    ),
  },
];

const Candidate = ({ candidate }: { candidate: MatchSuggestion }) => (
  <div className={classes.candidate}>
    <StatusBadge size="sm" status={TONES[candidate.kind] ?? 'standard'} label={candidate.kind} />
    <Text size="xs" c="dimmed" truncate dir="auto" title={candidateText(candidate)}>
      {candidateText(candidate)}
    </Text>
    {candidate.journal_line_id != null && (
      <Button
        size="compact-xs"
        variant="light"
        color="green"
        data-do="match"
        data-journal-line={candidate.journal_line_id}
      >
        Match
      </Button>
    )}
  </div>
);
