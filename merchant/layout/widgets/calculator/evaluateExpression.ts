export type Token = { number: number } | { operator: string };

/** Splits an expression of numbers and `+ - * / ( ) %`. */
export function tokenizeExpression(text: string): Token[] {
  return [...text.matchAll(/[\d.]+|[^ ]/gu)].map(([piece]): Token => {
    if (/^[\d.]/.test(piece)) {
      if (piece === '.' || piece.split('.').length > 2) throw new Error('bad number');
      return { number: Number(piece) };
    }
    if (!'+-*/()%'.includes(piece)) throw new Error(`unexpected char ${piece}`);
    return { operator: piece };
  });
}

/**
 * Percent is a plain division by 100 and binds tightest, then signs, then `*` and `/`, then `+` and `-`: 200 + 10%
 * is 200.1.
 */
export function evaluateExpression(text: string): number {
  const tokens = tokenizeExpression(text);
  let position = 0;

  /** Takes the next token when it is one of these operators. */
  const takeOperator = (operators: string): string | null => {
    const token = tokens[position];
    if (!token || !('operator' in token) || !operators.includes(token.operator)) return null;
    position += 1;
    return token.operator;
  };

  const expression = (): number => {
    let value = term();
    for (let sign = takeOperator('+-'); sign; sign = takeOperator('+-'))
      value += sign === '+' ? term() : -term();
    return value;
  };

  const term = (): number => {
    let value = factor();
    for (let operator = takeOperator('*/'); operator; operator = takeOperator('*/')) {
      const right = factor();
      if (operator === '/' && right === 0) throw new Error('div by zero');
      value = operator === '*' ? value * right : value / right;
    }
    return value;
  };

  const factor = (): number => {
    const sign = takeOperator('+-');
    if (sign) return sign === '+' ? factor() : -factor();
    const value = takeOperator('(') ? bracketed() : number();
    return takeOperator('%') ? value / 100 : value;
  };

  const bracketed = (): number => {
    const value = expression();
    if (!takeOperator(')')) throw new Error('missing )');
    return value;
  };

  const number = (): number => {
    const token = tokens[position];
    if (!token) throw new Error('unexpected end');
    if (!('number' in token)) throw new Error('unexpected token');
    position += 1;
    return token.number;
  };

  const value = expression();
  if (position < tokens.length) throw new Error('trailing input');
  if (!Number.isFinite(value)) throw new Error('not finite');
  return value;
}
