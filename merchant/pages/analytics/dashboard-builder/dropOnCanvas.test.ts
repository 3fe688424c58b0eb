import { expect, test } from 'vitest';
import type { DashboardWidget } from '../../../api/figures/dashboards';
import { CANVAS, type Dragged, dropOnCanvas } from './dropOnCanvas';

const card = (id: string) => ({ id, widget_id: id, col_span: 1, config: {} });
const widget = { widget_id: 'new', default_col_span: 2 } as DashboardWidget;
const library: Dragged = { kind: 'library', widget };
const canvas: Dragged = { kind: 'canvas' };

test.each([
  ['a widget dropped on a card is inserted before it', library, 'library-new', 'b', ['a', 'new', 'b', 'c']],
  ['a widget dropped on the canvas is added last', library, 'library-new', CANVAS, ['a', 'b', 'c', 'new']],
  ['a card dropped on a later card takes its position', canvas, 'a', 'c', ['b', 'c', 'a']],
  ['a card dropped on an earlier card takes its position', canvas, 'c', 'a', ['c', 'a', 'b']],
  ['a card dropped on the canvas keeps its position', canvas, 'a', CANVAS, ['a', 'b', 'c']],
  ['a card dropped on itself keeps its position', canvas, 'b', 'b', ['a', 'b', 'c']],
])('%s', (_, dragged, active, over, expected) => {
  const layout = dropOnCanvas(['a', 'b', 'c'].map(card), dragged, active, over);
  expect(layout.map(({ widget_id }) => widget_id)).toEqual(expected);
});
