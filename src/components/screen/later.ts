import { defineAsyncComponent, type Component } from 'vue'

/** A view that its page can stand without comes after it. A phone that is offline just then asks again. */
export const later = <View extends Component>(load: () => Promise<{ default: View }>) =>
  defineAsyncComponent({
    loader: async () => (await load()).default,
    onError: (_, retry, fail, attempts) => (attempts < 6 ? void setTimeout(retry, attempts * 1000) : fail()),
  })
