/**
 * What the rules need from the layers above them. The app hands it in once at start
 * (`provideDomainServices`); until then the plain answers below hold, which is enough for tests
 * and for the server functions.
 */
export interface DomainServices {
  t(key: string, values?: Record<string, string | number>): string
  /** A colour of the palette in force; `lightPaletteColor` answers from the light one, always. */
  paletteColor(name: string): string
  lightPaletteColor(name: string): string
  isLightTheme(): boolean
}

export const domainServices: DomainServices = {
  t: key => key,
  paletteColor: name => name,
  lightPaletteColor: name => name,
  isLightTheme: () => true,
}

export const provideDomainServices = (services: Partial<DomainServices>): void => {
  Object.assign(domainServices, services)
}
