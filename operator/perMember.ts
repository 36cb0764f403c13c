import type { Member } from './shop'

/** Records that belong to a member, made when they are first asked for. */
export function perMember<T>(make: (member: Member) => T) {
  const known = new WeakMap<Member, T>()
  return (member: Member): T => {
    const record = known.get(member) ?? make(member)
    known.set(member, record)
    return record
  }
}
