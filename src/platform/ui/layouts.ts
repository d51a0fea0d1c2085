/** Filled by the generated types: a component's name and its children. */
// biome-ignore lint/suspicious/noEmptyInterface: every layout package adds its components here
export interface Layouts {}
