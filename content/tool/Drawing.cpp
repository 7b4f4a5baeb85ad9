#include "content/tool/Drawing.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <vector>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "content/tool/Expression.h"
#include "engine/base/Utf8.h"
#include "engine/text/Font.h"
#include "engine/text/TextLayout.h"

namespace content {

struct Drawings::Layer {
    std::string name, text;                 // `text` is the argument that has no "name="
    Variables arguments;
    double x = 0, y = 0, width = 0, height = 0;
};

namespace {
std::string trim(const std::string& text) {
    const size_t from = text.find_first_not_of(" \t"), to = text.find_last_not_of(" \t");
    return from == std::string::npos ? "" : text.substr(from, to - from + 1);
}

// Splits at a character outside brackets.
std::vector<std::string> split(const std::string& text, char at) {
    std::vector<std::string> parts(1);
    int depth = 0;
    for (const char c : text) {
        depth += c == '(' ? 1 : c == ')' ? -1 : 0;
        if (c == at && depth == 0) parts.emplace_back();
        else parts.back() += c;
    }
    return parts;
}

// "name=value, name=value" in a drawing's first comment are its parameters with their defaults.
Variables readDefaults(const std::string& svg) {
    Variables defaults;
    static const std::regex comment("^\\s*<!--([^>]*)-->"), pair("([A-Za-z]\\w*)=([^\\s,]+)");
    std::smatch found;
    if (!std::regex_search(svg, found, comment)) return defaults;
    const std::string text = found[1];
    for (std::sregex_iterator it(text.begin(), text.end(), pair), end; it != end; ++it) defaults[(*it)[1]] = (*it)[2];
    return defaults;
}

// A font that measures in thousandths of its size. It only serves `engine::layOutText`, which also lays out the game's
// labels: texts in pictures have the same spacing.
struct Font final : engine::Font {
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    explicit Font(const std::string& file) {
        FT_Init_FreeType(&library);
        if (FT_New_Face(library, file.c_str(), 0, &face)) throw std::runtime_error("no font " + file);
        FT_Set_Char_Size(face, 0, 1000 * 64, 72, 72);
    }
    Font(const Font&) = delete;
    ~Font() override {
        FT_Done_Face(face);
        FT_Done_FreeType(library);
    }

    bool load(char32_t letter) {
        const FT_UInt glyph = FT_Get_Char_Index(face, letter);
        return glyph != 0 && FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) == 0;
    }
    std::optional<engine::GlyphMetrics> find(char32_t letter) override {
        if (!load(letter)) return std::nullopt;
        const FT_Glyph_Metrics& box = face->glyph->metrics;
        return engine::GlyphMetrics{face->glyph->linearHoriAdvance / 65536.0f,
                                    {{box.horiBearingX / 64.0f, (box.horiBearingY - box.height) / 64.0f},
                                     {box.width / 64.0f, box.height / 64.0f}}};
    }
    float getKerning(char32_t, char32_t) override { return 0; }
    float getAscent() const override { return 0; }
    float getLineHeight() const override { return 0; }
    engine::GlyphPicture getPicture(char32_t) override { return {}; }
    bool hasEffects() const override { return false; }
};

// Writes the outlines of letters as the path of an SVG file, in thousandths of the font size.
struct OutlineWriter {
    std::string path;
    engine::Vec2 pen;
    double top = 0, bottom = 0;

    std::string at(const FT_Vector* point) {
        const double y = pen.y + point->y / 64.0;
        top = std::max(top, y);
        bottom = std::min(bottom, y);
        return formatNumber(pen.x + point->x / 64.0) + " " + formatNumber(-y) + " ";
    }

    void add(FT_Outline& outline) {
        FT_Outline_Funcs functions{};
        functions.move_to = [](const FT_Vector* to, void* self) {
            auto& writer = *static_cast<OutlineWriter*>(self);
            if (!writer.path.empty()) writer.path += "Z";
            writer.path += "M" + writer.at(to);
            return 0;
        };
        functions.line_to = [](const FT_Vector* to, void* self) {
            auto& writer = *static_cast<OutlineWriter*>(self);
            writer.path += "L" + writer.at(to);
            return 0;
        };
        functions.conic_to = [](const FT_Vector* control, const FT_Vector* to, void* self) {
            auto& writer = *static_cast<OutlineWriter*>(self);
            writer.path += "Q" + writer.at(control) + writer.at(to);
            return 0;
        };
        functions.cubic_to = [](const FT_Vector* first, const FT_Vector* second, const FT_Vector* to, void* self) {
            auto& writer = *static_cast<OutlineWriter*>(self);
            writer.path += "C" + writer.at(first) + writer.at(second) + writer.at(to);
            return 0;
        };
        FT_Outline_Decompose(&outline, &functions, this);
    }
};

// Defines the gradient for each "url(#rrggbb)" of a drawing: that colour, lighter at the top and darker at the bottom.
std::string defineShades(const std::string& svg) {
    static const std::regex shade("url\\(#([0-9a-f]{6})\\)");
    std::set<std::string> colors;
    for (std::sregex_iterator it(svg.begin(), svg.end(), shade), end; it != end; ++it) colors.insert((*it)[1]);
    std::string definitions;
    for (const std::string& color : colors) {
        const auto stop = [&](const char* offset, const std::string& mixed) {
            return std::string("<stop offset=\"") + offset + "\" stop-color=\"" + evaluate(mixed, {}) + "\"/>";
        };
        definitions += "<linearGradient id=\"" + color + "\" x1=\"0%\" y1=\"0%\" x2=\"0%\" y2=\"100%\">"
            + stop("0", "light(#" + color + ",0.35)") + stop("0.55", "#" + color) + stop("1", "dark(#" + color + ",0.18)") + "</linearGradient>";
    }
    return definitions.empty() ? "" : "<defs>" + definitions + "</defs>";
}

constexpr const char* kFont = "PoetsenOne-Regular.ttf";

// The font that the game's labels choose for a language.
const char* getFont(const std::string& language) {
    static const std::map<std::string, const char*> fonts{
        {"Zh", "SourceHanSansCN-Regular.ttf"}, {"Zht", "GenJyuuGothicX-Bold.ttf"}, {"Ko", "SourceHanSansKR-Bold.otf"},
        {"Ja", "GenJyuuGothicX-Bold.ttf"}, {"Vi", "GenJyuuGothicX-Bold.ttf"}, {"Th", "Itim-Regular.otf"}};
    const auto found = fonts.find(language);
    return found == fonts.end() ? kFont : found->second;
}

// "u+2c" is the letter with this code point, a comma. Letters that have a meaning in a line of layers are written so.
std::u32string readLetters(const std::string& text) {
    if (text.starts_with("u+")) return {static_cast<char32_t>(std::stoul(text.substr(2), nullptr, 16))};
    std::u32string letters;
    engine::Utf8::decode(text, letters);
    return letters;
}

std::string get(const Variables& arguments, const std::string& name, const std::string& otherwise) {
    const auto found = arguments.find(name);
    return found == arguments.end() ? otherwise : found->second;
}
}  // namespace

Drawings::Drawings(const std::string& drawingFolder, std::string fontFolder, Texts texts)
    : fontFolder(std::move(fontFolder)), texts(std::move(texts)) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(drawingFolder)) {
        if (entry.path().extension() != ".svg") continue;
        std::ifstream file(entry.path());
        std::stringstream text;
        text << file.rdbuf();
        templates[entry.path().stem()] = text.str();
    }
}

std::string Drawings::makeSvg(const std::string& line, double width, double height, double scale,
                              const std::string& language) const {
    std::vector<Layer> layers;
    Layer area;                                 // what layers fill, and where their places count from
    area.width = width, area.height = height;
    for (const std::string& part : split(line, ' ')) {
        if (part.empty()) continue;
        // A part is one layer: "name(arguments)@place".
        const std::vector<std::string> halves = split(part, '@');
        Layer layer;
        const size_t open = halves[0].find('(');
        layer.name = halves[0].substr(0, open);
        if (open != std::string::npos) {
            const std::string inside = halves[0].substr(open + 1, halves[0].rfind(')') - open - 1);
            for (const std::string& argument : split(inside, ',')) {
                const size_t equals = argument.find('=');
                if (equals == std::string::npos || equals == 0) layer.text = trim(argument);
                else layer.arguments[trim(argument.substr(0, equals))] = trim(argument.substr(equals + 1));
            }
        }
        layer.x = area.x, layer.y = area.y, layer.width = area.width, layer.height = area.height;
        if (halves.size() > 1) {
            const Variables size{{"w", formatNumber(area.width)}, {"h", formatNumber(area.height)}};
            std::vector<double> place;
            for (const std::string& number : split(halves[1], ',')) place.push_back(std::stod(evaluate(number, size)));
            if (place.size() == 1) place = {place[0], place[0], area.width - 2 * place[0], area.height - 2 * place[0]};
            if (place.size() != 4) throw std::runtime_error("a place has one or four numbers: " + part);
            layer.x += place[0], layer.y += place[1], layer.width = place[2], layer.height = place[3];
        }
        if (layer.name == "within") area = std::move(layer);
        else layers.push_back(std::move(layer));
    }

    if (width == 0) {
        for (const Layer& layer : layers) if (layer.name == "text" && width == 0) drawText(layer, language, &width);
        for (Layer& layer : layers) if (layer.width <= 0) layer.width = width;
    }
    std::string body;
    for (size_t i = 0; i < layers.size(); ++i) body += drawLayer(layers[i], static_cast<int>(i), language);

    const auto pixels = [&](double units) { return formatNumber(std::max(1.0, std::round(units * scale))); };
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + pixels(width) + "\" height=\"" + pixels(height)
        + "\" viewBox=\"0 0 " + formatNumber(width) + " " + formatNumber(height) + "\" preserveAspectRatio=\"none\">"
        + body + "</svg>";
}

std::string Drawings::drawLayer(const Layer& layer, int number, const std::string& language) const {
    if (layer.name == "text") return drawText(layer, language, nullptr);
    const auto found = templates.find(layer.name);
    if (found == templates.end()) throw std::runtime_error("there is no drawing " + layer.name);

    Variables variables = layer.arguments;
    for (auto& [name, value] : variables) {
        const auto other = templates.find(value);           // color=candy_3 stands for the colour of that drawing
        if (other != templates.end()) value = readDefaults(other->second)[name];
    }
    variables["w"] = formatNumber(layer.width);
    variables["h"] = formatNumber(layer.height);
    if (!layer.text.empty()) variables["text"] = layer.text;
    for (const auto& [name, value] : readDefaults(found->second)) {
        if (!variables.contains(name)) variables[name] = value[0] == '#' ? value : evaluate(value, variables);
    }
    const std::string svg = fill(found->second, variables);

    // The drawing's viewBox is scaled to fit into the layer's rectangle, and centred there.
    static const std::regex head("<svg[^>]*viewBox=\"([-0-9.]+) ([-0-9.]+) ([-0-9.]+) ([-0-9.]+)\"[^>]*>");
    std::smatch match;
    if (!std::regex_search(svg, match, head)) throw std::runtime_error(layer.name + " has no viewBox");
    const double left = std::stod(match[1]), top = std::stod(match[2]), wide = std::stod(match[3]), high = std::stod(match[4]);
    const double factor = std::min(layer.width / wide, layer.height / high);
    const double x = layer.x + (layer.width - wide * factor) / 2 - left * factor;
    const double y = layer.y + (layer.height - high * factor) / 2 - top * factor;
    std::string body = match.suffix();
    body.erase(body.rfind("</svg>"));
    body.insert(0, defineShades(body));

    // Gradients of two layers may have the same id, so each layer's ids get a prefix of their own.
    static const std::regex names("(id=\"|url\\(#|href=\"#)");
    body = std::regex_replace(body, names, "$1l" + std::to_string(number) + "_");
    return "<g transform=\"translate(" + formatNumber(x) + " " + formatNumber(y) + ") scale(" + formatNumber(factor) + ")\">"
        + body + "</g>";
}

// Draws a layer such as text(OK, color=#ffffff, outline=#704010, line=4, font=Itim-Regular.otf), in one line, as large as
// fits into its rectangle and centred. If `width` isn't null, nothing is drawn and `width` receives the width of the text.
std::string Drawings::drawText(const Layer& layer, const std::string& language, double* width) const {
    const bool translated = layer.text.starts_with('@');
    std::string text = translated ? texts.get(layer.text.substr(1), language) : layer.text;
    std::replace(text.begin(), text.end(), '\n', ' ');
    Font font(fontFolder + "/" + get(layer.arguments, "font", translated ? getFont(language) : kFont));
    const engine::TextLayout layout = engine::layOutText(readLetters(text), font, {});
    const double textWidth = layout.size.width;
    OutlineWriter writer;
    for (const auto& [glyph, pen] : layout.letters) {
        if (glyph == 0 || !font.load(glyph)) continue;
        writer.pen = pen;
        writer.add(font.face->glyph->outline);
    }
    if (!writer.path.empty()) writer.path += "Z";

    // The capitals of a fixed text are as high as the rectangle. A translated text fits in with its accents and
    // descenders.
    const double line = std::stod(get(layer.arguments, "line", "0"));
    constexpr double kCapitals = 720;                       // height of capitals, in thousandths of the size
    const double top = translated ? writer.top : kCapitals, bottom = translated ? writer.bottom : 0;
    double factor = (layer.height - 2 * line) / std::max(kCapitals, top - bottom);
    if (width) {
        *width = textWidth * factor + 2 * line;
        return {};
    }
    factor = std::min(factor, (layer.width - 2 * line) / std::max(1.0, textWidth));
    const double x = layer.x + (layer.width - textWidth * factor) / 2;
    const double y = layer.y + (layer.height + (top + bottom) * factor) / 2;
    std::string svg = "<g transform=\"translate(" + formatNumber(x) + " " + formatNumber(y) + ") scale("
        + formatNumber(factor * 1000) + ") scale(0.001)\">";
    if (line > 0) {
        svg += "<path d=\"" + writer.path + "\" fill=\"none\" stroke-linejoin=\"round\" stroke=\""
            + get(layer.arguments, "outline", "#5a3210") + "\" stroke-width=\"" + formatNumber(2 * line / factor) + "\"/>";
    }
    return svg + "<path d=\"" + writer.path + "\" fill=\"" + get(layer.arguments, "color", "#ffffff") + "\"/></g>";
}

}  // namespace content
