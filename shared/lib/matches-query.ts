/** Whether the text holds what the user searches for, in any letter case. An empty query finds everything. */
export function matchesQuery(text: string, query: string): boolean {
  return text.toLowerCase().includes(query.trim().toLowerCase());
}
