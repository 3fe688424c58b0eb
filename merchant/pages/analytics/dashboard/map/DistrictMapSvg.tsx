import { useEffect, useRef } from 'react';
import classes from './DistrictMap.module.css';
import { BD_DISTRICT_MAP_SVG } from './districtMap';

export interface DistrictMapSvgProps {
  colors: readonly { district: string; color: string }[];
  /** Drawn with an outline. */
  marked: string | null;
  onEnter: (district: string) => void;
  onLeave: () => void;
}

/** One object, so that drawing the page again never puts the drawing in anew. */
const MARKUP = { __html: BD_DISTRICT_MAP_SVG };

/** Groups share some names with districts. */
const findShape = (target: EventTarget) => (target as Element).closest<SVGPathElement>('path[id]');

/** Bangladesh, each district in the colour that is given for it; those without one keep that of the drawing. */
export default function DistrictMapSvg({ colors, marked, onEnter, onLeave }: DistrictMapSvgProps) {
  const box = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const byName = new Map(colors.map(({ district, color }) => [district, color]));
    for (const path of box.current?.querySelectorAll<SVGPathElement>('path[id]') ?? []) {
      path.dataset.own ??= path.getAttribute('fill') ?? '';
      path.setAttribute('fill', byName.get(path.id) ?? path.dataset.own);
      path.toggleAttribute('data-known', byName.has(path.id));
    }
  }, [colors]);

  useEffect(() => {
    const shape = marked && box.current?.querySelector<SVGPathElement>(`path[id="${CSS.escape(marked)}"]`);
    if (!shape) return;
    // A copy on top: the shape itself may not move from under the pointer.
    const outline = shape.cloneNode() as SVGPathElement;
    outline.removeAttribute('id');
    outline.setAttribute('class', classes.outline ?? '');
    shape.ownerSVGElement?.append(outline);
    return () => outline.remove();
  }, [marked]);

  return (
    <div
      ref={box}
      className={classes.map}
      onPointerOver={({ target }) => {
        const shape = findShape(target);
        if (shape) onEnter(shape.id);
        else onLeave();
      }}
      // A finger leaves as soon as it is lifted; what it has pointed at is read then.
      onPointerLeave={({ pointerType }) => pointerType !== 'touch' && onLeave()}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: a drawing of our own, without anybody's data
      dangerouslySetInnerHTML={MARKUP}
    />
  );
}
