/** Options of a request that carries JSON; name the request type, so that the service and the page agree on it. */
export function jsonRequest<Body>(method: 'PATCH' | 'POST' | 'PUT', body: Body): RequestInit {
  return { method, headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) };
}
