import { expect, test } from 'vitest';
import type { DashboardWidget } from '../../../api/figures/dashboards';
import { CANVAS, type Dragged, dropOnCanvas } from './dropOnCanvas';

const card = (id: string) => ({ id, widget_id: id, col_span: 1, config: {} });
const widget = { widget_id: 'new', default_col_span: 2 } as DashboardWidget;
const library: Dragged = { kind: 'library', widget };
const canvas: Dragged = { kind: 'canvas' };

test.each([
  ['a widget on a card comes before it', library, 'library-new', 'b', ['a', 'new', 'b', 'c']],
  ['a widget on the bare canvas comes last', library, 'library-new', CANVAS, ['a', 'b', 'c', 'new']],
  ['a card takes the place of one behind it', canvas, 'a', 'c', ['b', 'c', 'a']],
  ['a card takes the place of one before it', canvas, 'c', 'a', ['c', 'a', 'b']],
  ['a card on the bare canvas stays', canvas, 'a', CANVAS, ['a', 'b', 'c']],
  ['a card on itself stays', canvas, 'b', 'b', ['a', 'b', 'c']],
])('%s', (_, dragged, active, over, expected) => {
  const layout = dropOnCanvas(['a', 'b', 'c'].map(card), dragged, active, over);
  expect(layout.map(({ widget_id }) => widget_id)).toEqual(expected);
});
