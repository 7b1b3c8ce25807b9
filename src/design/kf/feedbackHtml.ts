const fromEditor = /^<(p|h[1-6]|ol|ul|blockquote|hr|pre|div|img)\b/i

/** Customers write plain text, which customer service's editor turns into HTML: either one as HTML. */
export function feedbackHtml(feedback?: string | null) {
  if (!feedback || fromEditor.test(feedback)) return feedback ?? ''
  return feedback
    .split('\n')
    .map((line) => {
      const paragraph = document.createElement('p')
      paragraph.textContent = line
      return paragraph.outerHTML
    })
    .join('')
}
