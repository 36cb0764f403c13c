import type Squire from 'squire-rte'

export interface Tool {
  text: string
  label: string
  run(editor: Squire, insertImage: () => unknown): unknown
  /** Whether the text at the cursor has it. */
  isOn?(editor: Squire): boolean
}

const toggle = (
  text: string,
  label: string,
  tag: string,
  add: (editor: Squire) => unknown,
  remove: (editor: Squire) => unknown,
): Tool => ({
  ...{ text, label },
  run: (editor) => (editor.hasFormat(tag) ? remove(editor) : add(editor)),
  isOn: (editor) => editor.hasFormat(tag),
})

/** The paragraph in which the cursor stands. */
function blockAt(editor: Squire): HTMLElement | undefined {
  let found: HTMLElement | undefined
  editor.forEachBlock((block) => void (found ??= block), false)
  return found
}
type StyleName = 'lineHeight' | 'letterSpacing' | 'marginTop' | 'marginBottom'
const style = (text: string, label: string, name: StyleName, value: string): Tool => ({
  ...{ text, label },
  run(editor) {
    const next = blockAt(editor)?.style[name] ? '' : value
    editor.forEachBlock((block) => void (block.style[name] = next), true)
  },
  isOn: (editor) => Boolean(blockAt(editor)?.style[name]),
})
const align = (text: string, label: string, value: string): Tool => ({
  ...{ text, label },
  run: (editor) => editor.setTextAlignment(value),
  isOn: (editor) => blockAt(editor)?.style.textAlign === value,
})
const inside = (tag: string) => (editor: Squire) => new RegExp(`(^|>)${tag}\\b`).test(editor.getPath())

/** Between two paragraphs: a divider inside one would be read back in pieces. One goes on writing below it. */
function insertDivider(editor: Squire) {
  const root = editor.getRoot()
  let above: Element | null | undefined = blockAt(editor)
  while (above && above.parentElement !== root) above = above.parentElement
  const next = editor.createDefaultBlock()
  const lines = [document.createElement('hr'), next]
  editor.saveUndoState()
  editor.modifyDocument(() => (above ? above.after(...lines) : root.append(...lines)))
  const start = document.createRange()
  start.setStart(next, 0)
  editor.setSelection(start)
}
function makeHeading(editor: Squire) {
  const isHeading = inside('H1')(editor)
  editor.modifyBlocks((blocks) => {
    for (const block of blocks.querySelectorAll(isHeading ? 'h1' : 'p, div')) {
      const changed = document.createElement(isHeading ? 'p' : 'h1')
      changed.append(...block.childNodes)
      block.replaceWith(changed)
    }
    return blocks
  })
}
const box = '☐ '
function toggleBoxes(editor: Squire) {
  if (!blockAt(editor)?.textContent) return void editor.insertPlainText(box, false)
  editor.forEachBlock((block) => {
    const start = document.createTreeWalker(block, NodeFilter.SHOW_TEXT).nextNode() as Text | null
    if (start?.data.startsWith(box)) start.deleteData(0, box.length)
    else block.prepend(box)
  }, true)
}
const today = () => {
  const now = new Date()
  return `${now.getFullYear()}/${now.getMonth() + 1}/${now.getDate()}`
}
const font = 'Pacifico'
// As the browser writes them back.
const blue = 'rgb(0, 0, 255)'
const green = 'rgb(0, 255, 0)'

export const tools: Tool[] = [
  toggle(
    'B',
    '加粗',
    'B',
    (editor) => editor.bold(),
    (editor) => editor.removeBold(),
  ),
  toggle(
    'I',
    '斜体',
    'I',
    (editor) => editor.italic(),
    (editor) => editor.removeItalic(),
  ),
  toggle(
    'U',
    '下划线',
    'U',
    (editor) => editor.underline(),
    (editor) => editor.removeUnderline(),
  ),
  toggle(
    'S',
    '删除线',
    'S',
    (editor) => editor.strikethrough(),
    (editor) => editor.removeStrikethrough(),
  ),
  align('左', '左对齐', 'left'),
  align('中', '居中', 'center'),
  align('右', '右对齐', 'right'),
  align('齐', '两端对齐', 'justify'),
  style('行距', '行高', 'lineHeight', '2'),
  style('字距', '字间距', 'letterSpacing', '2em'),
  style('段前', '段前距', 'marginTop', '20px'),
  style('段后', '段后距', 'marginBottom', '20px'),
  { text: '清格式', label: '清除格式', run: (editor) => editor.removeAllFormatting() },
  {
    ...{ text: '字体', label: '字体' },
    run: (editor) => editor.setFontFace(editor.getFontInfo().fontFamily?.includes(font) ? null : font),
    isOn: (editor) => Boolean(editor.getFontInfo().fontFamily),
  },
  {
    ...{ text: '字号', label: '字号' },
    run: (editor) => editor.setFontSize(editor.getFontInfo().fontSize === '24px' ? null : '24px'),
    isOn: (editor) => editor.getFontInfo().fontSize === '24px',
  },
  {
    ...{ text: '字色', label: '文字颜色' },
    run: (editor) => editor.setTextColor(editor.getFontInfo().color === blue ? null : blue),
    isOn: (editor) => editor.getFontInfo().color === blue,
  },
  {
    ...{ text: '底色', label: '背景颜色' },
    run: (editor) => editor.setHighlightColor(editor.getFontInfo().backgroundColor === green ? null : green),
    isOn: (editor) => editor.getFontInfo().backgroundColor === green,
  },
  { text: '日期', label: '插入日期', run: (editor) => editor.insertPlainText(today(), false) },
  { text: '☐', label: '待办列表', run: toggleBoxes },
  {
    ...{ text: '1.', label: '编号列表', isOn: inside('OL') },
    run: (editor) => (inside('OL')(editor) ? editor.removeList() : editor.makeOrderedList()),
  },
  {
    ...{ text: '•', label: '项目列表', isOn: inside('UL') },
    run: (editor) => (inside('UL')(editor) ? editor.removeList() : editor.makeUnorderedList()),
  },
  { text: '撤销', label: '撤销', run: (editor) => editor.undo() },
  { text: '重做', label: '重做', run: (editor) => editor.redo() },
  { text: '←', label: '减少缩进', run: (editor) => editor.decreaseQuoteLevel() },
  { text: '→', label: '增加缩进', run: (editor) => editor.increaseQuoteLevel() },
  { text: '—', label: '分割线', run: insertDivider },
  { text: '图片', label: '插入图片', run: (_, insertImage) => insertImage() },
  { text: 'H1', label: '标题', run: makeHeading, isOn: inside('H1') },
  toggle(
    'X₂',
    '下标',
    'SUB',
    (editor) => editor.subscript(),
    (editor) => editor.removeSubscript(),
  ),
  toggle(
    'X²',
    '上标',
    'SUP',
    (editor) => editor.superscript(),
    (editor) => editor.removeSuperscript(),
  ),
  { text: '清空', label: '清空', run: (editor) => editor.setHTML('') },
  {
    ...{ text: 'RTL', label: '从右到左' },
    run: (editor) => editor.setTextDirection(blockAt(editor)?.dir === 'rtl' ? null : 'rtl'),
    isOn: (editor) => blockAt(editor)?.dir === 'rtl',
  },
]
