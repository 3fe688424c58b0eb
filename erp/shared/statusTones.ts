/** One colour for each meaning, regardless of the type of record: "paid", "posted" and "matched" look the same. */
export type StatusTone = 'success' | 'warning' | 'error' | 'info' | 'neutral';

const TONES: Record<StatusTone, string> = {
  success: 'active approved posted paid matched completed success confirmed income',
  warning:
    'pending pending_approval submitted draft suggested partial due_soon warning on_hold credit_note expense no_email paused',
  error: 'void rejected reversed overdue unmatched unpaid error failed revoked',
  info: 'issued info on_account sent pro_forma debit_note edited asset',
  neutral: 'inactive standard closed ignored archived cancelled canceled disposed unposted',
};

const STATUS_TONES = new Map(
  Object.entries(TONES).flatMap(([tone, codes]) =>
    codes.split(' ').map((code) => [code, tone as StatusTone]),
  ),
);

const TONE_COLORS: Record<StatusTone, string> = {
  success: 'teal',
  warning: 'orange',
  error: 'red',
  info: 'blue',
  neutral: 'gray',
};

export const statusTone = (status: string | null | undefined): StatusTone =>
  STATUS_TONES.get(
    (status ?? '')
      .trim()
      .toLowerCase()
      .replace(/[\s-]+/g, '_'),
  ) ?? 'neutral';

export const statusColor = (status: string | null | undefined): string => TONE_COLORS[statusTone(status)];
