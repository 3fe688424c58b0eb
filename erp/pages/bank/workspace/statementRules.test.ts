import { expect, test } from 'vitest';
import type { StatementLine } from '../../../api/treasury/bank';
import { candidateText, decideLine, nextOpenLine } from './statementRules';

const line = (id: number, match_status: StatementLine['match_status'], ...journalLines: number[]) =>
  ({
    id,
    match_status,
    suggestions: journalLines.map((journal_line_id) => ({ kind: 'exact', journal_line_id, confidence: 1 })),
  }) as StatementLine;

test('moves to the next open line, and at the end to the skipped ones', () => {
  const lines = [line(1, 'unmatched'), line(2, 'matched'), line(3, 'suggested'), line(4, 'ignored')];
  expect(nextOpenLine(lines, 0)?.id).toBe(3);
  expect(nextOpenLine(lines, 2)?.id).toBe(1);
  expect(nextOpenLine(lines, 2, -1)?.id).toBe(1);
  expect(nextOpenLine(lines, 0, -1)).toBeUndefined();
  expect(nextOpenLine([line(1, 'unmatched')], 0)).toBeUndefined();
});

test('a matched book line is not suggested for other statement lines', () => {
  const lines = [line(1, 'suggested', 7, 8), line(2, 'suggested', 7), line(3, 'suggested', 8)];
  const after = decideLine({ count: 3, lines }, 1, 'matched', 7);
  expect(after.lines[0]?.match_status).toBe('matched');
  expect(after.lines[1]?.suggestions).toEqual([]);
  expect(after.lines[2]).toBe(lines[2]);
});

test('describes suggestions by their book line or rule', () => {
  const entry = { kind: 'near', journal_line_id: 12, entry_date: '2026-12-20', confidence: 0.8 } as const;
  expect(candidateText(entry)).toBe('JL #12 2026-12-20  [near 0.8]');
  expect(candidateText({ kind: 'rule', rule_id: 3, rule_name: null, confidence: '0.6' })).toBe(
    'Rule: 3 (0.6)',
  );
});
