/** Who is signed in, by token. Apart from the rest, so that a change to the server's code signs nobody out. */
export const tokens = new Map<string, string>()
