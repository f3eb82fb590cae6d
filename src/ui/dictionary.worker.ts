new Intl.Segmenter('zh', { granularity: 'word' })
close()
