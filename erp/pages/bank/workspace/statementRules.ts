import type { MatchStatus, MatchSuggestion, StatementLine } from '../../../api/treasury/bank';

export interface Workspace {
  count: number;
  lines: StatementLine[];
}

/** Whether the line still needs a decision. */
export const isOpen = ({ match_status }: Pick<StatementLine, 'match_status'>) =>
  match_status === 'unmatched' || match_status === 'suggested';

/** The next open line in that direction; after the last one, the first remaining one. */
export function nextOpenLine(
  lines: readonly StatementLine[],
  from: number,
  step: 1 | -1 = 1,
): StatementLine | undefined {
  for (let index = from + step; index >= 0 && index < lines.length; index += step) {
    const line = lines[index];
    if (line && isOpen(line)) return line;
  }
  return step === 1 ? lines.find((line, index) => index !== from && isOpen(line)) : undefined;
}

/**
 * Updates the cached workspace after a decision, until it is refetched: sets the line's status and removes the matched
 * posting from the suggestions of all other lines.
 */
export function decideLine(
  { count, lines }: Workspace,
  lineId: number,
  match_status: MatchStatus,
  journalLineId?: number,
): Workspace {
  const isTaken = (one: MatchSuggestion) =>
    journalLineId !== undefined && one.journal_line_id === journalLineId;
  return {
    count,
    lines: lines.map((line) => {
      if (line.id === lineId) return { ...line, match_status };
      if (!line.suggestions.some(isTaken)) return line;
      return { ...line, suggestions: line.suggestions.filter((one) => !isTaken(one)) };
    }),
  };
}

export const candidateText = (one: MatchSuggestion): string =>
  one.kind === 'rule'
    ? `Rule: ${one.rule_name ?? one.rule_id} (${one.confidence})`
    : `JL #${one.journal_line_id} ${one.entry_date} ${one.memo ?? ''} [${one.kind} ${one.confidence}]`;
