export { Boundary as PartBoundary } from './Boundary';
