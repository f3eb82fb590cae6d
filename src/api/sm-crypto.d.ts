declare module 'sm-crypto/src/sm4/index.js' {
  interface Options {
    mode: 'ecb'
    padding: 'pkcs#7'
    output: 'array'
  }
  const sm4: {
    encrypt(bytes: ArrayLike<number>, key: ArrayLike<number>, options: Options): number[]
    decrypt(bytes: ArrayLike<number>, key: ArrayLike<number>, options: Options): number[]
  }
  export default sm4
}
