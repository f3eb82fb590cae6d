/** Both lungs with the windpipe between them. */
export function Lungs() {
  return (
    <svg
      viewBox="0 0 64 64"
      aria-hidden
      fill="none"
      stroke="currentColor"
      strokeWidth="3"
      strokeLinecap="round"
    >
      <path d="M32 6v22M32 28l-8 7M32 28l8 7" />
      <path
        fill="rgb(255 255 255 / 25%)"
        strokeLinejoin="round"
        d="M25 17c-9 1-18 17-18 32 0 8 6 8 12 5 5-2 8-4 8-9V19c0-1-1-2-2-2ZM39 17c9 1 18 17 18 32 0 8-6 8-12 5-5-2-8-4-8-9V19c0-1 1-2 2-2Z"
      />
    </svg>
  )
}
