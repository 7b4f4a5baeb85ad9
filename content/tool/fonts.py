#!/usr/bin/python3
"""Puts the game's fonts together: fonts.py LIST FOLDER. A font whose line and sources are unchanged is left alone."""
import hashlib
import math
import os
import sys
from concurrent.futures import ProcessPoolExecutor
from io import BytesIO
from pathlib import Path

from fontTools.fontBuilder import FontBuilder
from fontTools.pens.cu2quPen import Cu2QuPen
from fontTools.pens.recordingPen import DecomposingRecordingPen
from fontTools.pens.transformPen import TransformPen
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTFont, reorderFontTables

UNITS = 1000
VERSION = "4"                   # raise it to have all fonts made anew
LINE_ABOVE_CAPITALS = 71        # how far the middle of a line lies above the middle of its capitals, in all fonts
LANGUAGES = "日本語简体中文繁體한국어"      # the languages' own names, which every player can see in the settings

# Fonts under these licences may be combined in one file. The GPL would have to cover the whole file, which the SIL
# licence forbids.
LICENCES = {
    "SIL Open Font License, Version 1.1": "https://scripts.sil.org/OFL",
    "Apache License, Version 2.0": "https://www.apache.org/licenses/LICENSE-2.0",
}

# Copyright notices that a font's file lacks: they are only in the documents that come with it.
NOTICES = {
    "NanumSquareRoundB.ttf":
        "Copyright (c) 2010, NAVER Corporation (http://www.nhncorp.com), with Reserved Font Name Nanum, Naver Nanum, "
        "NanumGothic, Naver NanumGothic, NanumMyeongjo, Naver NanumMyeongjo, NanumBrush, Naver NanumBrush, NanumPen, "
        "Naver NanumPen, Naver NanumGothicEco, NanumGothicEco, Naver NanumMyeongjoEco, NanumMyeongjoEco, "
        "Naver NanumGothicLight, NanumGothicLight, NanumBarunGothic, Naver NanumBarunGothic, "
        "under the SIL Open Font License, Version 1.1.",
}


def find_source(name):
    found = sorted(Path("/usr/share/fonts").rglob(name))
    if not found:
        sys.exit(f"{name} is not installed")
    return found[0]


def parse_ranges(text):
    for part in text.split(","):
        first, last = part.split("-")
        yield range(int(first, 16), int(last, 16) + 1)


def embolden(glyph, strength):
    """Moves every edge of a glyph outwards by half of `strength`. Outlines run clockwise: outwards is to the left."""
    begin = 0
    for end in getattr(glyph, "endPtsOfContours", []):
        points = [glyph.coordinates[i] for i in range(begin, end + 1)]
        points = [p for i, p in enumerate(points) if p != points[i - 1]] if len(set(points)) > 2 else []
        moved = {}
        for i, point in enumerate(points):
            before, after = points[i - 1], points[(i + 1) % len(points)]
            into, out = math.dist(before, point), math.dist(point, after)
            ax, ay = (point[0] - before[0]) / into, (point[1] - before[1]) / into
            bx, by = (after[0] - point[0]) / out, (after[1] - point[1]) / out
            reach = strength / 2 / max(1 + ax * bx + ay * by, 0.5)
            moved[point] = (round(point[0] - (ay + by) * reach), round(point[1] + (ax + bx) * reach))
        for i in range(begin, end + 1):
            glyph.coordinates[i] = moved.get(glyph.coordinates[i], glyph.coordinates[i])
        begin = end + 1
    return glyph


def describe(fonts):
    """The texts of the font's name table: who made its letters, and their licences."""
    makers, terms = [], {}
    for path, font in fonts.items():
        name, owner, licence = (str(font["name"].getName(number, 3, 1, 0x409) or "") for number in (4, 0, 13))
        makers.append(" ".join(f"{name}: {owner} {NOTICES.get(path.name, '')}".split()))
        allowing = [known for known in LICENCES if known in licence + makers[-1]]
        if not allowing:
            sys.exit(f"{path.name} may not be joined with other fonts. Its licence: {licence or 'none'}")
        terms.setdefault(allowing[0], []).append(name)
    whole = next(licence for licence in LICENCES if licence in terms)       # the SIL licence must cover the whole font
    return {
        "familyName": "Corvena", "styleName": "Regular", "copyright": "\n".join(makers),
        "description": "Letters of other fonts, changed and put together for a game.",
        "licenseDescription": "\n".join([f"This font is licensed under the {whole}. Its letters come from fonts under:",
                                         *(f"{licence}: {', '.join(names)}" for licence, names in terms.items())]),
        "licenseInfoURL": "\n".join(LICENCES[licence] for licence in terms),
    }


def get_part(character):
    """The part of the font file, 0 to 2, in which a character's outline is stored. Characters that any player may see
    come first: the game reads only the beginning of the file until it needs a character from further back. Chinese and
    Korean ones come last: glyphs of equal width at the end of a font share one entry in its table of widths."""
    if character < 0x980 or 0xe00 <= character < 0xe80 or 0x1e00 <= character < 0x2300 or chr(character) in LANGUAGES:
        return 0
    return 2 if 0x3400 <= character < 0xd800 else 1


def build(target, sources):
    characters, glyphs, metrics = {}, {".notdef": TTGlyphPen(None).glyph()}, {".notdef": (500, 0)}
    ascent, descent = 0, 0
    fonts = {path: TTFont(path, fontNumber=0, lazy=True) for path, *_ in sources}
    names = describe(fonts)
    for path, strength, ranges in sources:
        font = fonts[path]
        scale = UNITS / font["head"].unitsPerEm
        cubic = "glyf" not in font
        shapes, known, copied = font.getGlyphSet(), font.getBestCmap(), {}
        wanted = sorted(c for c in known if c not in characters and any(c in r for r in ranges))
        if not wanted:
            sys.exit(f"{path.name} has no letter for {target.name}")
        if not characters:
            ascent, descent = font["hhea"].ascent * scale, font["hhea"].descent * scale
        for character in wanted:
            name = known[character]
            if name not in copied:
                copied[name] = f"g{len(glyphs)}"
                outline, pen = DecomposingRecordingPen(shapes), TTGlyphPen(None)
                shapes[name].draw(outline)
                outline.replay(TransformPen(Cu2QuPen(pen, 1, reverse_direction=True) if cubic else pen, (scale, 0, 0, scale, 0, 0)))
                glyphs[copied[name]] = embolden(pen.glyph(), strength) if strength else pen.glyph()
                metrics[copied[name]] = (round(shapes[name].width * scale), 0)
            characters[character] = copied[name]

    if ord("H") not in characters:
        sys.exit(f"{target.name} has no H, by whose height its lines are placed")

    order = sorted(characters, key=lambda c: (get_part(c), c))
    builder = FontBuilder(UNITS, isTTF=True)
    builder.setupGlyphOrder(list(dict.fromkeys([".notdef", *(characters[c] for c in order)])))
    builder.setupCharacterMap(characters)
    builder.setupGlyf(glyphs)
    table = builder.font["glyf"]
    shift = table[characters[ord("H")]].yMax / 2 + LINE_ABOVE_CAPITALS - (ascent + descent) / 2
    ascent, descent = ascent + shift, descent + shift
    builder.setupHorizontalMetrics({n: (w, getattr(table[n], "xMin", 0)) for n, (w, _) in metrics.items()})
    builder.setupHorizontalHeader(ascent=round(ascent), descent=round(descent))
    builder.setupNameTable(names, mac=False)
    builder.setupOS2(sTypoAscender=round(ascent), sTypoDescender=round(descent), usWinAscent=round(ascent), usWinDescent=-round(descent))
    builder.setupPost(keepGlyphNames=False)
    builder.font["head"].created = builder.font["head"].modified = 0
    builder.font.recalcTimestamp = False
    save(builder.font, target)


def save(font, target):
    """Writes a font with the outlines last, so that the beginning of the file has all its other tables."""
    whole = BytesIO()
    font.save(whole)
    tables = [tag for tag in font.keys() if tag not in ("GlyphOrder", "glyf")]
    with open(target, "wb") as file:
        reorderFontTables(whole, file, [*tables, "glyf"])


def make(job):
    target, stamp, source, sources = job
    if target.exists() and stamp.exists() and stamp.read_text() == source:
        return
    stamp.unlink(missing_ok=True)               # a font that is only half written is made again
    build(target, sources)
    stamp.write_text(source)


def main(list_file, folder):
    made = Path(folder, "..", ".made", "Font")
    os.makedirs(folder, exist_ok=True)
    os.makedirs(made, exist_ok=True)
    jobs = []
    for line in Path(list_file).read_text().splitlines():
        if not line.strip() or line.startswith("#"):
            continue
        name, rest = line.split(":")
        words = rest.split()
        sources = []
        for file, ranges in zip(words[::2], words[1::2]):
            file, _, strength = file.partition("+")
            sources.append((find_source(file), int(strength or 0), list(parse_ranges(ranges))))
        sizes = " ".join(str(path.stat().st_size) for path, *_ in sources)
        source = hashlib.sha256(f"{VERSION} {line} {sizes}".encode()).hexdigest()
        jobs.append((Path(folder, name), made / name, source, sources))
    with ProcessPoolExecutor() as pool:
        list(pool.map(make, jobs))


if __name__ == "__main__":
    main(*sys.argv[1:])
