// What the app needs of its browser and those of before 2020 lack. They load this file, before the app; phones whose
// WebView was never updated have them. Written in the syntax of 2015.

// Older still, and past help: without these words people would see a white page.
if (!''.trimStart) {
  document.getElementById('app').innerHTML =
    '<div style="padding: 2em 1.5em; font-size: 18px; line-height: 1.7"><h1 style="font-size: 22px">请先更新手机的网页组件</h1>' +
    '<p>它的版本太旧，打不开这个页面。请在应用商店里更新“Android System WebView”，或者升级手机系统，然后重新打开。</p></div>'
}

/** Defines what is missing, as the browser's own would be: out of sight of loops. */
function add(owner, name, value) {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

add(self, 'globalThis', self)

add(Object, 'fromEntries', (entries) => {
  const result = {}
  for (const [key, value] of entries) result[key] = value
  return result
})

add(Promise, 'allSettled', (promises) =>
  Promise.all(
    Array.from(promises, (promise) =>
      Promise.resolve(promise).then(
        (value) => ({ status: 'fulfilled', value }),
        (reason) => ({ status: 'rejected', reason }),
      ),
    ),
  ),
)

add(Array.prototype, 'flat', function (depth = 1) {
  const all = []
  for (const item of this) all.push(...(depth > 0 && Array.isArray(item) ? item.flat(depth - 1) : [item]))
  return all
})

add(Array.prototype, 'flatMap', function (change, self) {
  return this.map(change, self).flat()
})

add(Element.prototype, 'replaceChildren', function (...children) {
  this.textContent = ''
  this.append(...children)
})

add(Blob.prototype, 'arrayBuffer', function () {
  return new Response(this).arrayBuffer()
})

add(Blob.prototype, 'text', function () {
  return new Response(this).text()
})

// As old as the `gap` between flexible boxes. Margins take its place, and come first: all other styles win over them.
if (!CSS.supports('all', 'revert'))
  document.head.insertAdjacentHTML('afterbegin', '<link rel="stylesheet" href="/olderBrowsers.css">')
