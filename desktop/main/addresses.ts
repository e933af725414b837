import { pathToFileURL } from 'node:url';

export interface Addresses {
  readonly mainWindow: string;
  readonly broadcastWindow: string;
  /** Whether the address shows the client page itself, on whatever route. */
  isAppUrl(url: string): boolean;
  isAllowedPermissionOrigin(url: string): boolean;
}

interface AddressSettings {
  devOrigin: string | null;
  /** Where a development build starts, put right behind the development server's origin. */
  devRoute: string;
  serverOrigin: string;
  /** Document of the client page, for builds without a development server. */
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
