#include "content/tool/Skeletons.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>
#include <numbers>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "content/tool/Expression.h"
#include "content/tool/Picture.h"
#include "content/tool/Resolution.h"
#include "content/tool/Sheet.h"

namespace content {

namespace {
constexpr const char* kVersion = "skeletons 1";

// How a part moves in a clip: tracks of keys, each a share of the clip's length with one or two numbers.
struct Key {
    double at;
    std::vector<double> values;
};
using Motion = std::map<std::string, std::vector<Key>>;             // scale, rotate, move, away, alpha

struct Part {
    std::string name, bone, layers;
    double width = 0, height = 0, x = 0, y = 0;
    bool hidden = false;                    // shown by skins alone
};

struct Bone {
    std::string name, parent;
    double x = 0, y = 0;
};

struct Move {
    std::string motion, parts;
    double from = 0, to = 1;                // shares of the clip
};

struct Clip {
    std::string name;
    double seconds = 0;
    std::vector<Move> moves;
};

struct Skeleton {
    std::string name, format;
    std::vector<Bone> bones;
    std::vector<Part> parts;
    std::vector<std::pair<std::string, std::vector<Part>>> skins;   // what other skins draw instead
    std::vector<Clip> clips;
};

std::vector<std::string> splitWords(const std::string& line) {
    std::stringstream stream(line);
    std::vector<std::string> words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

// "pop: scale 0=0.2 0.6=1.15 1=1  alpha 0=0 0.3=1"
std::map<std::string, Motion> readMotions(const std::string& path) {
    std::map<std::string, Motion> motions;
    std::ifstream lines(path);
    for (std::string line; std::getline(lines, line);) {
        const size_t colon = line.find(':');
        if (line.empty() || line[0] == '#' || colon == std::string::npos) continue;
        std::string track;
        for (const std::string& word : splitWords(line.substr(colon + 1))) {
            const size_t equals = word.find('=');
            if (equals == std::string::npos) {
                track = word;
                continue;
            }
            Key key{std::stod(word.substr(0, equals)), {}};
            std::stringstream numbers(word.substr(equals + 1));
            for (std::string number; std::getline(numbers, number, '/');) key.values.push_back(std::stod(number));
            motions[line.substr(0, colon)][track].push_back(key);
        }
    }
    return motions;
}

// "NAME WIDTH HEIGHT [at X,Y] [around RADIUS] [on BONE] [hidden] LAYERS"; around: all parts of the line on a circle
void addParts(std::vector<Part>& parts, const std::string& line) {
    std::stringstream words(line);
    std::string name, width, height, rest;
    words >> name >> width >> height;
    Part part;
    double radius = 0;
    for (std::string word; words >> word;) {
        if (word == "at") {
            words >> word;
            const size_t comma = word.find(',');
            part.x = std::stod(word.substr(0, comma));
            part.y = std::stod(word.substr(comma + 1));
        } else if (word == "around") {
            words >> radius;
        } else if (word == "on") {
            words >> part.bone;
        } else if (word == "hidden") {
            part.hidden = true;
        } else {
            std::getline(words, rest);
            part.layers = word + rest;
        }
    }
    if (part.layers.empty()) throw std::runtime_error("a part has a name, width, height and a drawing");
    part.width = std::stod(width);
    part.height = std::stod(height);
    const Pattern pattern(name);
    for (size_t i = 0; i < pattern.items.size(); ++i) {
        const Pattern::Item& item = pattern.items[i];
        const double angle = 2 * std::numbers::pi * i / pattern.items.size();
        Part one = part;
        one.x += radius * std::sin(angle);
        one.y += radius * std::cos(angle);
        one.name = pattern.name(item);
        one.layers = pattern.use(part.layers, item);
        parts.push_back(one);
    }
}

// "NAME SECONDS motion(parts) motion(part,part)@0.2-0.8": the times are shares of the clip. "only(parts)" hides all others.
void addClips(std::vector<Clip>& clips, const std::string& line) {
    const std::vector<std::string> words = splitWords(line);
    if (words.size() < 2) throw std::runtime_error("a clip has a name and a length");
    Clip clip{"", std::stod(words[1]), {}};
    for (size_t i = 2; i < words.size(); ++i) {
        const std::string& word = words[i];
        const size_t open = word.find('('), close = word.find(')'), at = word.find('@');
        Move move{word.substr(0, std::min(open, at)), "*"};
        if (open != std::string::npos) move.parts = word.substr(open + 1, close - open - 1);
        if (at != std::string::npos) {
            const size_t dash = word.find('-', at);
            move.from = std::stod(word.substr(at + 1, dash - at - 1));
            move.to = std::stod(word.substr(dash + 1));
        }
        clip.moves.push_back(move);
    }
    const Pattern pattern(words[0]);
    for (const Pattern::Item& item : pattern.items) {
        clips.push_back(clip);
        clips.back().name = pattern.name(item);
        for (Move& move : clips.back().moves) move.parts = pattern.use(move.parts, item);
    }
}

std::vector<Skeleton> readList(const std::string& path) {
    std::vector<Skeleton> skeletons;
    std::ifstream lines(path);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        const std::vector<std::string> words = splitWords(line);
        if (words.empty() || words[0][0] == '#') continue;
        const std::string rest = line.substr(line.find(words[0]) + words[0].size());
        try {
            if (words[0] == "skeleton") {
                skeletons.push_back({words.at(1), words.size() > 2 ? words[2] : "png", {}, {}, {}, {}});
                continue;
            }
            if (skeletons.empty()) throw std::runtime_error("the list begins with a skeleton");
            Skeleton& skeleton = skeletons.back();
            if (words[0] == "part") addParts(skeleton.parts, rest);
            else if (words[0] == "clip") addClips(skeleton.clips, rest);
            else if (words[0] == "bone") {
                const size_t comma = words.at(2).find(',');
                skeleton.bones.push_back({words[1], words.size() > 3 ? words[3] : "root",
                                          std::stod(words[2].substr(0, comma)), std::stod(words[2].substr(comma + 1))});
            } else if (words[0] == "skin") {
                // "skin NAME PART LAYERS": the part as this skin draws it
                const Pattern pattern(words.at(1));
                const std::string layers = rest.substr(rest.find(words.at(2), rest.find(words[1]) + words[1].size()) + words[2].size());
                for (const Pattern::Item& item : pattern.items) {
                    const std::string name = pattern.name(item), wanted = pattern.use(words[2], item);
                    const auto part = std::find_if(skeleton.parts.begin(), skeleton.parts.end(), [&](const Part& one) { return one.name == wanted; });
                    if (part == skeleton.parts.end()) throw std::runtime_error("a skin names the unknown part " + wanted);
                    auto skin = std::find_if(skeleton.skins.begin(), skeleton.skins.end(), [&](const auto& one) { return one.first == name; });
                    if (skin == skeleton.skins.end()) skin = skeleton.skins.insert(skin, {name, {}});
                    skin->second.push_back(*part);
                    skin->second.back().layers = pattern.use(layers, item);
                }
            } else {
                throw std::runtime_error("unknown word " + words[0]);
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    return skeletons;
}

std::string quote(const std::string& text) { return "\"" + text + "\""; }

// Joins what is not empty with commas.
std::string join(const std::vector<std::string>& parts) {
    std::string all;
    for (const std::string& part : parts) if (!part.empty()) all += (all.empty() ? "" : ",") + part;
    return all;
}

// "spark*" means every part whose name begins so; several are separated by commas.
bool matches(const std::string& name, const std::string& wanted) {
    std::stringstream list(wanted);
    for (std::string one; std::getline(list, one, ',');) {
        if (one == name || (one.ends_with('*') && name.starts_with(one.substr(0, one.size() - 1)))) return true;
    }
    return false;
}

class ClipWriter {
public:
    ClipWriter(const Skeleton& skeleton, const std::map<std::string, Motion>& motions) : skeleton(skeleton), motions(motions) {}

    std::string write(const Clip& clip) const {
        std::vector<std::string> bones, slots;
        for (const Bone& bone : skeleton.bones) bones.push_back(writeTarget(clip, bone.name, bone.x, bone.y, false));
        for (const Part& part : skeleton.parts) {
            if (part.bone.empty()) bones.push_back(writeTarget(clip, part.name, part.x, part.y, false));
            slots.push_back(writeTarget(clip, part.name, 0, 0, true));
        }
        // A clip is as long as its last key: the first bone holds still until the end.
        bones.push_back("\"root\":{\"rotate\":[{\"time\":0,\"angle\":0},{\"time\":" + formatNumber(clip.seconds) + ",\"angle\":0}]}");
        return quote(clip.name) + ":{\"slots\":{" + join(slots) + "},\"bones\":{" + join(bones) + "}}";
    }

private:
    std::string writeTarget(const Clip& clip, const std::string& name, double x, double y, bool asSlot) const {
        std::map<std::string, std::vector<std::string>> tracks;
        for (const Move& move : clip.moves) {
            if (move.motion == "only") {
                if (asSlot && !matches(name, move.parts)) return quote(name) + ":{\"color\":[{\"time\":0,\"color\":\"ffffff00\"}]}";
                continue;
            }
            if (!matches(name, move.parts)) continue;
            const auto motion = motions.find(move.motion);
            if (motion == motions.end()) throw std::runtime_error("there is no motion " + move.motion);
            for (const auto& [track, keys] : motion->second) {
                if ((track == "alpha") != asSlot) continue;
                for (const Key& key : keys) {
                    const double time = clip.seconds * (move.from + (move.to - move.from) * key.at);
                    tracks[getTimeline(track)].push_back("{\"time\":" + formatNumber(time) + "," + writeValue(track, key, x, y) + "}");
                }
            }
        }
        std::vector<std::string> written;
        for (const auto& [track, keys] : tracks) written.push_back(quote(track) + ":[" + join(keys) + "]");
        return written.empty() ? "" : quote(name) + ":{" + join(written) + "}";
    }

    static std::string getTimeline(const std::string& track) {
        return track == "alpha" ? "color" : track == "move" || track == "away" ? "translate" : track;
    }

    static std::string writeValue(const std::string& track, const Key& key, double x, double y) {
        const double first = key.values.at(0), second = key.values.size() > 1 ? key.values[1] : first;
        const auto pair = [](double one, double two) { return "\"x\":" + formatNumber(one) + ",\"y\":" + formatNumber(two); };
        if (track == "rotate") return "\"angle\":" + formatNumber(first);
        if (track == "scale" || track == "move") return pair(first, second);
        if (track == "away") return pair(x * first, y * first);         // out from the middle, by shares of the own place
        char color[16];
        std::snprintf(color, sizeof color, "ffffff%02x", std::clamp(static_cast<int>(first * 255 + 0.5), 0, 255));
        return "\"color\":" + quote(color);
    }

    const Skeleton& skeleton;
    const std::map<std::string, Motion>& motions;
};

std::string writeBones(const Skeleton& skeleton, const std::map<std::string, Motion>& motions) {
    std::vector<std::string> bones{"{\"name\":\"root\"}"}, slots, skins, clips;
    const auto addBone = [&](const std::string& name, const std::string& parent, double x, double y) {
        bones.push_back("{\"name\":" + quote(name) + ",\"parent\":" + quote(parent) + ",\"x\":" + formatNumber(x) + ",\"y\":" + formatNumber(y) + "}");
    };
    for (const Bone& bone : skeleton.bones) addBone(bone.name, bone.parent, bone.x, bone.y);

    // A part without a bone of its own choice has one of its name, which the motions move.
    const auto writeAttachment = [](const Part& part, const std::string& region) {
        const bool placed = !part.bone.empty();
        return quote(part.name) + ":{" + quote(part.name) + ":{\"path\":" + quote(region) + ",\"x\":" + formatNumber(placed ? part.x : 0)
            + ",\"y\":" + formatNumber(placed ? part.y : 0) + ",\"width\":" + formatNumber(part.width) + ",\"height\":" + formatNumber(part.height) + "}}";
    };
    std::vector<std::string> attachments;
    for (const Part& part : skeleton.parts) {
        if (part.bone.empty()) addBone(part.name, "root", part.x, part.y);
        slots.push_back("{\"name\":" + quote(part.name) + ",\"bone\":" + quote(part.bone.empty() ? part.name : part.bone)
                        + ",\"attachment\":" + quote(part.name) + "}");
        if (!part.hidden) attachments.push_back(writeAttachment(part, part.name));
    }
    skins.push_back("{\"name\":\"default\",\"attachments\":{" + join(attachments) + "}}");
    for (const auto& [name, parts] : skeleton.skins) {
        attachments.clear();
        for (const Part& part : parts) attachments.push_back(writeAttachment(part, name + "/" + part.name));
        skins.push_back("{\"name\":" + quote(name) + ",\"attachments\":{" + join(attachments) + "}}");
    }
    const ClipWriter writer(skeleton, motions);
    for (const Clip& clip : skeleton.clips) clips.push_back(writer.write(clip));
    return "{\"bones\":[" + join(bones) + "],\n\"slots\":[" + join(slots) + "],\n\"skins\":[" + join(skins) + "],\n\"animations\":{" + join(clips) + "}}\n";
}

std::string writeAtlas(const std::string& picture, const std::vector<std::string>& names, const Sheet& sheet) {
    const auto pair = [](int first, int second) { return std::to_string(first) + ", " + std::to_string(second) + "\n"; };
    std::string atlas = "\n" + picture + "\nsize: " + pair(sheet.width, sheet.height) + "format: RGBA8888\nfilter: Linear,Linear\nrepeat: none\n";
    for (size_t i = 0; i < names.size(); ++i) {
        const Box& place = sheet.places[i];
        const Box& part = sheet.contents[i];
        const Picture& whole = sheet.pictures[i];
        atlas += names[i] + "\n  rotate: false\n  xy: " + pair(place.x, place.y) + "  size: " + pair(place.width, place.height)
            + "  orig: " + pair(whole.width, whole.height) + "  offset: " + pair(part.x, whole.height - part.y - part.height) + "  index: -1\n";
    }
    return atlas;
}

void buildSkeleton(const Skeleton& skeleton, const std::map<std::string, Motion>& motions, const Resolution& resolution,
                   const Drawings& drawings, Output& output) {
    std::vector<std::string> names, drawn;
    const auto draw = [&](const Part& part, const std::string& name) {
        names.push_back(name);
        drawn.push_back(drawings.makeSvg(part.layers, part.width, part.height, resolution.scale));
    };
    for (const Part& part : skeleton.parts) if (!part.hidden) draw(part, part.name);
    for (const auto& [skin, parts] : skeleton.skins) for (const Part& part : parts) draw(part, skin + "/" + part.name);

    const std::string bones = writeBones(skeleton, motions);
    std::string source = kVersion + skeleton.format + bones;
    for (size_t i = 0; i < names.size(); ++i) source += names[i] + drawn[i];
    const std::string prefix = std::string(resolution.folder) + "/" + skeleton.name, picture = prefix + "." + skeleton.format;
    output.make({prefix + ".json", prefix + ".atlas", picture}, source, [&] {
        std::vector<Picture> pictures;
        for (const std::string& svg : drawn) pictures.push_back(renderSvg(svg));
        const Sheet sheet(std::move(pictures));
        savePicture(sheet.draw(), output.getPath(picture));
        std::ofstream(output.getPath(prefix + ".atlas")) << writeAtlas(std::filesystem::path(picture).filename(), names, sheet);
        std::ofstream(output.getPath(prefix + ".json")) << bones;
    });
}
}  // namespace

void addSkeletons(const std::string& source, const Drawings& drawings, Output& output) {
    const auto motions = readMotions(source + "/skeletons/motions.txt");
    std::vector<std::filesystem::path> lists;
    for (const auto& entry : std::filesystem::directory_iterator(source + "/skeletons")) {
        if (entry.path().filename() != "motions.txt") lists.push_back(entry.path());
    }
    std::sort(lists.begin(), lists.end());
    for (const auto& list : lists) {
        for (const Skeleton& skeleton : readList(list)) {
            for (const Resolution& resolution : kResolutions) {
                output.add(list.filename().string() + ": " + skeleton.name, [skeleton, motions, resolution, &drawings, &output] {
                    buildSkeleton(skeleton, motions, resolution, drawings, output);
                });
            }
        }
    }
}

}  // namespace content
