# Turns recipes into scores for layers.orc, one file a clip. Usage: awk -v out=DIR -f layers.awk effects.txt
# A score begins with a note of its loudness, how that is measured, and the loop's seconds (0: no loop).
BEGIN {
  number("noise sin tri saw pulse fm hit grit voice", source)
  number("bar bell plate scrap string glass", word)
  number("a e i o u", word)
  number("t d a f g at h c lp hp bp q am ad as j jr dr p r x y n e s sa st w je jf ja jp", key)
  number("db room tail damp var loop", common)
}
function number(names, table,  name, n, i) {
  n = split(names, name, " ")
  for (i = 1; i <= n; i++) table[name[i]] = i - 1
}

{ sub(/(^|[ \t])#.*/, "") }
NF == 0 { next }
/^[^ \t]/ {                                         # the clips' names and their common options
  write_clips()
  clips = layers = 0
  blank(option, common)
  for (i = 1; i <= NF; i++)
    if (split($i, pair, "=") < 2) clip[++clips] = $i
    else if (pair[1] in common) option[pair[1]] = pair[2]
    else fail("no option " pair[1])
  if (option["db"] == "") fail("no db= for " $1)
  next
}
{ layer[++layers] = $0; line[layers] = FNR }
END { if (!failed) write_clips() }

function fail(message, at) {
  print FILENAME ":" (at ? at : FNR) ": " message > "/dev/stderr"
  failed = 1
  exit 1
}
# Every key without a value. (Some versions of awk fail when a missing element is handed to a function.)
function blank(table, keys,  k) {
  for (k in keys) table[k] = ""
}
function given(text, fallback) { return text == "" ? fallback : text + 0 }
function random() { return rand() * 2 - 1 }

# "100>200" glides: the i-th of its values, or the last one.
function glide(text, i, fallback,  value, n) {
  n = split(text, value, ">")
  return n ? value[i <= n ? i : n] + 0 : fallback
}

# Each clip draws its own random numbers, always the same ones.
function seed_of(name,  sum, i) {
  for (i = 1; i <= length(name); i++)
    sum = (sum * 31 + index("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_.", substr(name, i, 1))) % 30011
  return sum
}

function write_clips(  c, l, spread, loop) {
  spread = given(option["var"], 0.8)
  loop = given(option["loop"], 0)
  for (c = 1; c <= clips; c++) {
    if (clip[c] in written) fail("twice: " clip[c])
    written[clip[c]] = 1
    srand(seed_of(clip[c]))
    score = out "/" clip[c] ".sco"
    end = 0
    shift = clips > 1 ? spread * (2 * (c - 1) / (clips - 1) - 1) : 0
    stretch = 2 ^ (-shift / 24)                     # lower variants are longer
    print "; " option["db"], (loop > 20 ? "mean" : "loudest"), loop > score
    for (l = 1; l <= layers; l++) write_layer(l)
    printf "i99 0 %.3f %.2f %d\ne\n", end + given(option["tail"], 0.5), given(option["room"], 0.6), given(option["damp"], 7000) > score
    close(score)
  }
}

function write_layer(l,  part, n, i, kind, at, semitone, chord, count, pitch, length_, start, level, pan, width, side) {
  blank(a, key)
  n = split(layer[l], part, " ")
  kind = part[1]
  if (!(kind in source)) fail("no source " kind, line[l])
  for (i = 2; i <= n; i++) {
    split(part[i], pair, "=")
    if (!(pair[1] in key)) fail("no key " pair[1], line[l])
    a[pair[1]] = pair[2]
  }
  if (a["x"] in word) a["x"] = word[a["x"]]
  if (a["y"] in word) a["y"] = word[a["y"]]

  at = given(a["t"], 0)
  width = given(a["w"], 0)
  chord = split(a["s"], semitone, ",")
  count = chord ? chord : given(a["n"], 1)
  for (i = 1; i <= count; i++) {
    pitch = 2 ^ ((shift + (chord ? semitone[i] : (i - 1) * given(a["st"], 0)) + given(a["jf"], 0) * random()) / 12)
    length_ = given(a["d"], 0.3) * stretch
    start = (at + given(a["je"], 0) * (random() + 1)) * stretch
    level = given(a["a"], 0) + (i - 1) * given(a["sa"], 0) + given(a["ja"], 0) * random()
    pan = given(a["p"], 0) + given(a["jp"], 0) * random()
    if (width)
      for (side = -1; side <= 1; side += 2) write_note(kind, start, length_, level - 3, pan + side * width, pitch)
    else
      write_note(kind, start, length_, level, pan, pitch)
    if (start + length_ > end) end = start + length_
    at += glide(a["e"], 1, 0) + (count > 2 ? (i - 1) / (count - 2) : 0) * (glide(a["e"], 2, 0) - glide(a["e"], 1, 0))
  }
}

# The fields p4 to p31 of layers.orc.
function write_note(kind, start, length_, level, pan, pitch) {
  printf "i1 %.4f %.4f %d %.2f %.3f %.3f %.3f %.3f %.4f", start, length_, source[kind], level,
    glide(a["f"], 1, 440) * pitch, glide(a["f"], 2, 440) * pitch, glide(a["f"], 3, 440) * pitch,
    given(a["g"], a["f"] ~ />.*>/ ? 0.5 : 0.99), given(a["at"], 0.002) > score
  printf " %.1f %.1f %.1f %.1f %.2f", glide(a["lp"], 1, 0), glide(a["lp"], 2, 0), glide(a["hp"], 1, 0), glide(a["hp"], 2, 0), given(a["q"], 0.7) > score
  printf " %.2f %.2f %.2f %.2f %.2f %.2f", glide(a["am"], 1, 0), glide(a["am"], 2, 0), a["am"] == "" ? 0 : given(a["ad"], 1), given(a["as"], 1), given(a["j"], 0), given(a["jr"], 8) > score
  printf " %.1f %.2f %.3f %.3f %.3f %d", given(a["dr"], 0), pan, given(a["r"], 0.12), given(a["x"], kind == "pulse" ? 0.5 : 1), given(a["y"], 1), 1 + int(rand() * 30000) > score
  printf " %.1f %.1f %.4f %.2f\n", glide(a["bp"], 1, 0), glide(a["bp"], 2, 0), given(a["h"], 0) * stretch, given(a["c"], 5) > score
}
