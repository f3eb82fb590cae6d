/** What can be won. */
export function Cup({ size = 32 }: { size?: number | string }) {
  return (
    <svg viewBox="0 0 32 32" width={size} height={size} aria-hidden>
      <path d="M7 6H2c0 6 3 9 7 10M25 6h5c0 6-3 9-7 10" fill="none" stroke="#e09a12" strokeWidth="2.500" />
      <path d="M7 3h18v7c0 6-4 11-9 11S7 16 7 10z" fill="#ffc53d" />
      <path
        d="M10 6v5c0 3 1 5 2.500 6.500"
        fill="none"
        stroke="#fff3c4"
        strokeWidth="2"
        strokeLinecap="round"
      />
      <path d="M14 20h4v5h-4zM9 25h14v4H9z" fill="#e09a12" />
    </svg>
  )
}
