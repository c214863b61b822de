import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto'

export const sha256 = (text: string): Promise<string> =>
  digestStringAsync(CryptoDigestAlgorithm.SHA256, text)
