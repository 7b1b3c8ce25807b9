/*
 * Sends HTML through the real `HtmlEditor` in a browser page and checks what comes back. The table
 * `texts` holds the cases, and the one test walks through it. It first waits until the editor can
 * be loaded in the page at all, then hands over each text by way of `written`, which builds a new
 * editor for every call, so no case sees what another left behind.
 */
import { expect, test, vi } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

/**
 * Each entry is a pair, the HTML given and the HTML expected back. The key doubles as the message
 * of a failing assertion.
 */
const texts = {
  'an empty paragraph is no text': ['<p><br></p>', ''],
  'blank lines and spaces stay': [
    '<p>甲</p><p><br></p><p>a &nbsp;b</p>',
    '<div>甲</div><div><br></div><div>a&nbsp; b</div>',
  ],
  'formats stand in the text itself': [
    '<h1>标题</h1><p style="text-align: center; padding-left: 6em">中<b>粗</b><span style="color: #0000ff">蓝</span></p>',
    '<h1>标题</h1><div style="text-align: center; padding-left: 6em;">中<strong>粗</strong><span style="color: rgb(0, 0, 255);">蓝</span></div>',
  ],
  'lists stand in lists': [
    '<ol><li>一<ul><li style="text-align: right">内</li></ul></li><li>二</li></ol>',
    '<ol style="list-style-type: decimal;"><li>一</li><ul style="list-style-type: disc;"><li style="text-align: right;">内</li></ul><li>二</li></ol>',
  ],
  'a check list shows its marks to every reader': [
    '<ul><li data-list="checked">完</li><li data-list="unchecked">未</li></ul>',
    '<ul style="list-style-type: disc;"><li data-list="checked" style="list-style-type: &quot;☑ &quot;;">完</li><li data-list="unchecked" style="list-style-type: &quot;☐ &quot;;">未</li></ul>',
  ],
  'nothing in it runs': [
    '<p onclick="x()">甲<script>x()</script><img src="a.png" onerror="x()"><a href="javascript:x()">乙</a></p>',
    '<div>甲<img src="a.png">乙</div>',
  ],
}

test('the editor takes HTML and gives it back as every reader shows it', async () => {
  const { page } = await openPhone('/pages/login')
  // As text: the test's own imports mean nothing to the page.
  const written = (html: string) =>
    page.evaluate<string>(`import('/src/components/richTextView.ts').then(({ HtmlEditor }) => {
      const editor = new HtmlEditor(document.createElement('div'), () => {})
      editor.html = ${JSON.stringify(html)}
      return editor.html
    })`)

  // The development server gets the editor's packages ready at their first use, and then loads the page anew.
  await vi.waitFor(() => written(''), { timeout: 50_000, interval: 1000 })
  for (const [rule, [given, expected]] of Object.entries(texts)) {
    expect(await written(given!), rule).toBe(expected)
    // The result must be stable: fed in again, it comes out as it was. The first round turns `<p>`
    // into `<div>`, the second must leave that `<div>` alone.
    expect(await written(expected!), rule).toBe(expected)
  }
})
