// Runs also where nothing else of the client can, hence the old words. Chromium has this unit of length since 105 and
// Safari since 16, the oldest that the styles are made for (tools/browsers.ts).
if (!window.CSS || !CSS.supports('width', '1cqw')) {
  const text = document.getElementById('boot-text');
  text.textContent = '系统浏览器版本过低，请更新';
  // the page's own font may lack a character, and very old browsers its way to place the text
  text.style.cssText = 'top: 0; right: 0; bottom: 0; left: 0; width: 300px; font-family: sans-serif';
  window.stop();
}
