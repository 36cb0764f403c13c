import 'vue'

/** What a view may be given without naming it, beside what reaches the first element of our own. */
declare module 'vue' {
  interface ComponentCustomProps {
    role?: string
    onClick?: (event: MouseEvent) => unknown
    onError?: (event: Event) => unknown
    modelModifiers?: Record<string, true>
  }
  interface VideoHTMLAttributes {
    srcObject?: MediaProvider | null
  }
}
