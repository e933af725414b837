/**
 * The `fetch` options for a JSON body. Pass the type of the request that the service declares, so that the body is
 * checked against it.
 */
export function jsonRequest<Body>(method: 'PATCH' | 'POST' | 'PUT', body: Body): RequestInit {
  return { method, headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) };
}
