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
      <path
        fill="rgb(255 255 255 / 25%)"
        strokeLinejoin="round"
        d="M24 18C14 19 6 35 6 50c0 8 6 8 12 5 5-2 8-4 8-9V20c0-1-1-2-2-2ZM40 18c10 1 18 17 18 32 0 8-6 8-12 5-5-2-8-4-8-9V20c0-1 1-2 2-2Z"
      />
      <path d="M32 5v20l-11 9M32 25l11 9" strokeLinejoin="round" />
    </svg>
  )
}
