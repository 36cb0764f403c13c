/** The address under which a payment is made, if it lies on one of the payment hosts (separated by commas). */
export function getPayAddress(text = '', hosts = ''): string | undefined {
  try {
    const { protocol, hostname, href } = new URL(text)
    const isKnown = hosts.split(',').some((host) => host.trim() === hostname)
    return protocol === 'https:' && isKnown ? href : undefined
  } catch {
    return undefined
  }
}
