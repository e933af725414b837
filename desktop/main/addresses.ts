import { pathToFileURL } from 'node:url';

export interface Addresses {
  readonly mainWindow: string;
  readonly broadcastWindow: string;
  /** Whether the URL is that of the client page, on any route. */
  isAppUrl(url: string): boolean;
  isAllowedPermissionOrigin(url: string): boolean;
}

interface AddressSettings {
  devOrigin: string | null;
  /** The route that a development build opens first. It is appended to `devOrigin`. */
  devRoute: string;
  serverOrigin: string;
  /** The HTML file of the client page, used without a development server. */
  pageFile: string;
}

export function pageAddresses({ devOrigin, devRoute, serverOrigin, pageFile }: AddressSettings): Addresses {
  const page = devOrigin === null ? pathToFileURL(pageFile).href : `${devOrigin}/`;
  const service = URL.canParse(serverOrigin) ? new URL(serverOrigin).origin : null;
  return {
    mainWindow: devOrigin === null ? page : devOrigin + devRoute,
    broadcastWindow: `${page}#/broadcast`,

    isAppUrl(url) {
      if (!URL.canParse(url)) return false;
      const address = new URL(url);
      if (devOrigin !== null) return address.origin === devOrigin;
      address.search = '';
      address.hash = '';
      return address.href === page;
    },

    isAllowedPermissionOrigin(url) {
      if (!URL.canParse(url)) return false;
      const { origin, protocol } = new URL(url);
      if (origin !== 'null' && origin === service) return true;
      return devOrigin === null ? protocol === 'file:' : origin === devOrigin;
    },
  };
}
