// Fetched right after the start: a failing network must still be able to say so.
export { closeDialog, showDialog, showToast } from 'vant'
