import { useState } from 'react';
import type { TemplateCategory } from '../../../../../api/print/printLayout';
import { useDesign } from '../useDesign';
import { ElementProperties } from './ElementProperties';
import classes from './inspector.module.css';
import { Layers } from './Layers';
import { PageSetup } from './PageSetup';

/** The properties of the primary element, or of the page when nothing is selected. */
export function Inspector({ category }: { category: TemplateCategory }) {
  const selected = useDesign(({ selection }) => selection.at(-1));
  const isHeld = useDesign(({ dragged }) => dragged !== null);
  const [id, setId] = useState(selected);
  // Only switches to another element after dragging, as rendering its many fields would delay the drag.
  if (!isHeld && id !== selected) setId(selected);
  const element = useDesign(({ layout }) => layout.elements.find((one) => one.id === id));
  return (
    <>
      <div className={classes.properties}>
        {element ? <ElementProperties element={element} /> : <PageSetup category={category} />}
      </div>
      <Layers />
    </>
  );
}
