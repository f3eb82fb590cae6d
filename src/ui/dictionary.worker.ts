// Segments one short Chinese text by words, drops the result and ends the worker.
new Intl.Segmenter('zh', { granularity: 'word' }).segment('呼吸训练').containing(0)
close()
