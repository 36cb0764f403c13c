/** The two views of a shop's pages. */
export const storeViews = [
  { text: '我的活动', icon: 'icon-heika-huodongNoOk', chosenIcon: 'icon-heika-huodongOk' },
  { text: '核销记录', icon: 'icon-heika-logNoOk', chosenIcon: 'icon-heika-logOk' },
] as const
