/** A breathing bean: what users earn and pay with. As high as the text beside it, unless a size is given. */
export function Bean({ size = '1.15em' }: { size?: number | string }) {
  return (
    <svg viewBox="0 0 24 24" width={size} height={size} aria-hidden style={{ verticalAlign: '-0.2em' }}>
      <path
        d="M7 3c4-2 8 0 9 3 .8 2.400 2 3 3.200 4.800C21.500 14.500 19 21 13 21 6 21 2 15 2.500 9.500 2.800 6.500 4.500 4.200 7 3z"
        fill="#f59a0b"
      />
      <path
        d="M7.500 4.200c3.200-1.500 6.500-.200 7.300 2.300.8 2.600 2.200 3.400 3.200 5 1.500 2.600-.400 7.600-5 7.600-5.900 0-9.400-5-9-9.700.2-2.500 1.500-4.300 3.500-5.200z"
        fill="#ffc53d"
      />
      <path
        d="M6.300 8.600c.5-1.500 1.600-2.400 3-2.600"
        fill="none"
        stroke="#fff"
        strokeWidth="1.500"
        strokeLinecap="round"
        opacity=".85"
      />
      <path
        d="M14.500 8.500c-2 .8-2.600 2.600-1.600 4.300"
        fill="none"
        stroke="#d97a00"
        strokeWidth="1.500"
        strokeLinecap="round"
      />
    </svg>
  )
}
