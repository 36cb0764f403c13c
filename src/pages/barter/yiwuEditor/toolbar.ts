/*
 * Defines the buttons of the rich text editor, in groups, each with its picture, its label and
 * what it does to a Squire editor. The helpers `toggle`, `style` and `align` build similar tools;
 * the rest are written out in the table or call a function above it. Tools keep no state of their
 * own: `run` and `isOn` read the editor anew at each call. Where a tool changes the document
 * directly, it first has Squire save an undo state.
 */
import type Squire from 'squire-rte'
import type { PictureName } from '../../../../pictures/table'

export interface Tool {
  icon: PictureName
  label: string
  /**
   * `insertImage` comes from the caller; the picture tool calls it, the others ignore it.
   */
  run(editor: Squire, insertImage: () => unknown): unknown
  /** Whether the text at the cursor has it. */
  isOn?(editor: Squire): boolean
}

/**
 * `tag` must be the element that `add` puts around the text, because both `run` and `isOn` look
 * for it. With 'B', the first press calls bold(), and the next finds the tag and calls
 * removeBold().
 */
const toggle = (
  icon: PictureName,
  label: string,
  tag: string,
  add: (editor: Squire) => unknown,
  remove: (editor: Squire) => unknown,
): Tool => ({
  icon,
  label,
  run: (editor) => (editor.hasFormat(tag) ? remove(editor) : add(editor)),
  isOn: (editor) => editor.hasFormat(tag),
})

/** The paragraph in which the cursor stands. */
function blockAt(editor: Squire): HTMLElement | undefined {
  let found: HTMLElement | undefined
  // In a selection of several blocks `??=` keeps the first. The `false` tells Squire that nothing
  // is changed, so that merely looking leaves no undo step.
  editor.forEachBlock((block) => void (found ??= block), false)
  return found
}
type StyleName = 'lineHeight' | 'letterSpacing' | 'marginTop' | 'marginBottom'
const style = (icon: PictureName, label: string, name: StyleName, value: string): Tool => ({
  icon,
  label,
  run(editor) {
    // The first block decides for the whole selection, and is read before the loop changes it. If
    // the first has a line height and the second has none, both lose it; asked block by block,
    // they would swap.
    const next = blockAt(editor)?.style[name] ? '' : value
    editor.forEachBlock((block) => void (block.style[name] = next), true)
  },
  isOn: (editor) => Boolean(blockAt(editor)?.style[name]),
})
const align = (icon: PictureName, label: string, value: string): Tool => ({
  icon,
  label,
  run: (editor) => editor.setTextAlignment(value),
  isOn: (editor) => blockAt(editor)?.style.textAlign === value,
})
/**
 * Squire's path reads like UL>LI>P. The tag has to begin a step and end at a word boundary, so
 * classes may follow it: H1 is found in "H1.big".
 */
const inside = (tag: string) => (editor: Squire) => new RegExp(`(^|>)${tag}\\b`).test(editor.getPath())

/** Between two paragraphs: a divider inside one would be read back in pieces. One goes on writing below it. */
function insertDivider(editor: Squire) {
  const root = editor.getRoot()
  let above: Element | null | undefined = blockAt(editor)
  // Climbs to the direct child of the root: from a paragraph in a list item up to the list, so
  // that the divider lands below the whole list. Without a block, both lines go to the end of the
  // text.
  while (above && above.parentElement !== root) above = above.parentElement
  const next = editor.createDefaultBlock()
  const lines = [document.createElement('hr'), next]
  // Saved before the change, so that an undo leads back to the text without the divider.
  editor.saveUndoState()
  editor.modifyDocument(() => (above ? above.after(...lines) : root.append(...lines)))
  writeIn(editor, next)
}
function writeIn(editor: Squire, block: HTMLElement) {
  const start = document.createRange()
  // Setting the start is enough: a fresh range ends before the block, so its end moves along and
  // leaves a plain cursor.
  start.setStart(block, 0)
  editor.setSelection(start)
}
/** Can be undone, unlike a text that is set anew. */
function clear(editor: Squire) {
  // One empty paragraph stays behind, so that the cursor has a block to stand in.
  const line = editor.createDefaultBlock()
  editor.saveUndoState()
  editor.getRoot().replaceChildren(line)
  writeIn(editor, line)
}
function makeHeading(editor: Squire) {
  // Asked once for all selected blocks: from within a heading, headings become paragraphs; from
  // elsewhere, paragraphs become headings.
  const isHeading = inside('H1')(editor)
  editor.modifyBlocks((blocks) => {
    for (const block of blocks.querySelectorAll(isHeading ? 'h1' : 'p, div')) {
      const changed = document.createElement(isHeading ? 'p' : 'h1')
      // The child nodes themselves move over, so bold text or pictures inside are kept.
      changed.append(...block.childNodes)
      block.replaceWith(changed)
    }
    return blocks
  })
}
const box = '☐ '
function toggleBoxes(editor: Squire) {
  // An empty paragraph has no text to look at, so the box is inserted at the cursor.
  if (!blockAt(editor)?.textContent) return void editor.insertPlainText(box, false)
  editor.forEachBlock((block) => {
    // The first text may lie deep inside, as in a bold word. A box put in front becomes the first
    // text itself, so the next press finds and removes it: "☐ 茶" turns back into "茶". Each block
    // is decided on its own.
    const start = document.createTreeWalker(block, NodeFilter.SHOW_TEXT).nextNode() as Text | null
    if (start?.data.startsWith(box)) start.deleteData(0, box.length)
    else block.prepend(box)
  }, true)
}
const today = () => {
  const now = new Date()
  // getMonth() counts from 0, and nothing is padded: 5 March 2024 gives 2024/3/5.
  return `${now.getFullYear()}/${now.getMonth() + 1}/${now.getDate()}`
}
const font = 'Pacifico'
// As the browser writes them back.
const blue = 'rgb(0, 0, 255)'
const green = 'rgb(0, 255, 0)'

/** In groups, as text editors have them. */
export const tools: Tool[][] = [
  [
    { icon: 'editor/undo', label: '撤销', run: (editor) => editor.undo() },
    { icon: 'editor/redo', label: '重做', run: (editor) => editor.redo() },
  ],
  [
    { icon: 'editor/heading', label: '标题', run: makeHeading, isOn: inside('H1') },
    {
      icon: 'editor/font',
      label: '字体',
      // Searches within the family, which may name several fonts or carry quotes. Null takes the
      // font away.
      run: (editor) => editor.setFontFace(editor.getFontInfo().fontFamily?.includes(font) ? null : font),
      isOn: (editor) => Boolean(editor.getFontInfo().fontFamily),
    },
    {
      icon: 'editor/size',
      label: '字号',
      run: (editor) => editor.setFontSize(editor.getFontInfo().fontSize === '24px' ? null : '24px'),
      isOn: (editor) => editor.getFontInfo().fontSize === '24px',
    },
  ],
  [
    {
      icon: 'editor/color',
      label: '文字颜色',
      // Compared as text: written as #00f, the colour would never equal what is read back, and a
      // second press couldn't remove it.
      run: (editor) => editor.setTextColor(editor.getFontInfo().color === blue ? null : blue),
      isOn: (editor) => editor.getFontInfo().color === blue,
    },
    {
      icon: 'editor/highlight',
      label: '背景颜色',
      run: (editor) => editor.setHighlightColor(editor.getFontInfo().backgroundColor === green ? null : green),
      isOn: (editor) => editor.getFontInfo().backgroundColor === green,
    },
    { icon: 'editor/plain', label: '清除格式', run: (editor) => editor.removeAllFormatting() },
  ],
  [
    toggle(
      'editor/bold',
      '加粗',
      'B',
      (editor) => editor.bold(),
      (editor) => editor.removeBold(),
    ),
    toggle(
      'editor/italic',
      '斜体',
      'I',
      (editor) => editor.italic(),
      (editor) => editor.removeItalic(),
    ),
    toggle(
      'editor/underline',
      '下划线',
      'U',
      (editor) => editor.underline(),
      (editor) => editor.removeUnderline(),
    ),
    toggle(
      'editor/strike',
      '删除线',
      'S',
      (editor) => editor.strikethrough(),
      (editor) => editor.removeStrikethrough(),
    ),
  ],
  [
    toggle(
      'editor/subscript',
      '下标',
      'SUB',
      (editor) => editor.subscript(),
      (editor) => editor.removeSubscript(),
    ),
    toggle(
      'editor/superscript',
      '上标',
      'SUP',
      (editor) => editor.superscript(),
      (editor) => editor.removeSuperscript(),
    ),
  ],
  [
    style('editor/letter-spacing', '字间距', 'letterSpacing', '2em'),
    style('editor/line-height', '行高', 'lineHeight', '2'),
  ],
  [
    align('editor/left', '左对齐', 'left'),
    align('editor/center', '居中', 'center'),
    align('editor/right', '右对齐', 'right'),
    align('editor/justify', '两端对齐', 'justify'),
  ],
  [
    { icon: 'editor/outdent', label: '减少缩进', run: (editor) => editor.decreaseQuoteLevel() },
    { icon: 'editor/indent', label: '增加缩进', run: (editor) => editor.increaseQuoteLevel() },
  ],
  [
    style('editor/space-above', '段前距', 'marginTop', '20px'),
    style('editor/space-below', '段后距', 'marginBottom', '20px'),
  ],
  [
    {
      icon: 'editor/bullets',
      label: '项目列表',
      isOn: inside('UL'),
      // Within a numbered list this turns the list into bullets; only within bullets does it
      // remove the list.
      run: (editor) => (inside('UL')(editor) ? editor.removeList() : editor.makeUnorderedList()),
    },
    {
      icon: 'editor/numbers',
      label: '编号列表',
      isOn: inside('OL'),
      run: (editor) => (inside('OL')(editor) ? editor.removeList() : editor.makeOrderedList()),
    },
    { icon: 'editor/boxes', label: '待办列表', run: toggleBoxes },
  ],
  [
    { icon: 'editor/picture', label: '插入图片', run: (_, insertImage) => insertImage() },
    { icon: 'editor/divider', label: '分割线', run: insertDivider },
    { icon: 'editor/date', label: '插入日期', run: (editor) => editor.insertPlainText(today(), false) },
  ],
  [
    {
      icon: 'editor/right-to-left',
      label: '从右到左',
      run: (editor) => editor.setTextDirection(blockAt(editor)?.dir === 'rtl' ? null : 'rtl'),
      isOn: (editor) => blockAt(editor)?.dir === 'rtl',
    },
    { icon: 'editor/clear', label: '清空', run: clear },
  ],
]
