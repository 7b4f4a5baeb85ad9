#include "content/tool/SkeletonList.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <functional>
#include <numbers>
#include <sstream>
#include <stdexcept>

#include "content/tool/Sheet.h"

namespace content {

namespace {
std::vector<std::string> splitWords(const std::string& line) {
    std::stringstream stream(line);
    std::vector<std::string> words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

// Calls `read` for every line that is neither empty nor a comment.
void readLines(const std::string& file, const std::function<void(const std::string&)>& read) {
    std::ifstream lines(file);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        const size_t start = line.find_first_not_of(" \t");
        if (start == std::string::npos || line[start] == '#') continue;
        try {
            read(line.substr(start));
        } catch (const std::exception& error) {
            throw std::runtime_error(file + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}

// "X,Y"
void readPosition(const std::string& word, Skeleton::Bone& bone) {
    const size_t comma = word.find(',');
    if (comma == std::string::npos) throw std::runtime_error("a place is X,Y");
    bone.x = std::stod(word.substr(0, comma));
    bone.y = std::stod(word.substr(comma + 1));
}

// "NAME X,Y [PARENT]"
Skeleton::Bone readBone(const std::string& line) {
    const std::vector<std::string> words = splitWords(line);
    if (words.size() < 2) throw std::runtime_error("a bone has a name and a place");
    Skeleton::Bone bone;
    bone.name = words[0];
    readPosition(words[1], bone);
    if (words.size() > 2) bone.parent = words[2];
    return bone;
}

// "WIDTH HEIGHT [at X,Y] [around RADIUS] [on BONE] [hidden] [shining] [soft] LAYERS"; "around" puts all parts of the
// line on a circle, this one at `angle`
Skeleton::Part readPart(const std::string& line, double angle) {
    std::stringstream words(line);
    Skeleton::Part part;
    words >> part.width >> part.height;
    double radius = 0;
    for (std::string word; words >> word;) {
        if (word == "at") {
            words >> word;
            readPosition(word, part);
        } else if (word == "around") {
            words >> radius;
        } else if (word == "on") {
            words >> part.parent;
        } else if (word == "hidden") {
            part.hidden = true;
        } else if (word == "shining") {
            part.shining = true;
        } else if (word == "soft") {
            part.soft = true;
        } else {
            std::getline(words, part.layers);
            part.layers.insert(0, word);
        }
    }
    if (part.width <= 0 || part.height <= 0 || part.layers.empty()) {
        throw std::runtime_error("a part has a name, width, height and a drawing");
    }
    part.x += radius * std::sin(angle);
    part.y += radius * std::cos(angle);
    return part;
}

// "NAME WIDTH HEIGHT ...". A name with braces, such as "star{1-5}", adds a part for each item, and the item's value
// replaces every "$" of the line.
void addParts(std::vector<Skeleton::Part>& parts, const std::string& line) {
    std::stringstream words(line);
    std::string name, rest;
    words >> name;
    std::getline(words, rest);
    const Pattern pattern(name);
    for (size_t i = 0; i < pattern.items.size(); ++i) {
        parts.push_back(readPart(pattern.use(rest, pattern.items[i]), 2 * std::numbers::pi * i / pattern.items.size()));
        parts.back().name = pattern.name(pattern.items[i]);
    }
}

// "SKIN PART LAYERS": the layers that this skin draws for a part, or for all parts that "spark*" matches.
void addSkins(Skeleton& skeleton, const std::string& line) {
    std::stringstream words(line);
    std::string name, parts, layers;
    words >> name >> parts;
    std::getline(words >> std::ws, layers);
    if (layers.empty()) throw std::runtime_error("a skin has a name, a part and a drawing");
    const Pattern pattern(name);
    for (const Pattern::Item& item : pattern.items) {
        const std::string skinName = pattern.name(item), wanted = pattern.use(parts, item);
        auto skin = std::find_if(skeleton.skins.begin(), skeleton.skins.end(),
                                 [&](const auto& one) { return one.first == skinName; });
        if (skin == skeleton.skins.end()) skin = skeleton.skins.insert(skin, {skinName, {}});
        const size_t before = skin->second.size();
        for (const Skeleton::Part& part : skeleton.parts) {
            if (!matches(part.name, wanted)) continue;
            skin->second.push_back(part);
            skin->second.back().layers = pattern.use(layers, item);
        }
        if (skin->second.size() == before) throw std::runtime_error("a skin names the unknown part " + wanted);
    }
}

// "motion(part,part)x3@0.2-0.8+0.05": three times from 0.2 to 0.8 of the clip; each part begins 0.05 after the one before
Skeleton::Move readMove(const std::string& word) {
    const size_t open = word.find('('), close = word.find(')'), at = word.find('@');
    Skeleton::Move move;
    move.motion = word.substr(0, std::min(open, at));
    if (open != std::string::npos) move.parts = word.substr(open + 1, close - open - 1);
    if (close != std::string::npos && word.compare(close, 2, ")x") == 0) move.times = std::stoi(word.substr(close + 2));
    if (at == std::string::npos) return move;
    const size_t dash = word.find('-', at), plus = word.find('+', at);
    if (dash == std::string::npos) throw std::runtime_error("a time is FROM-TO");
    move.from = std::stod(word.substr(at + 1, dash - at - 1));
    move.to = std::stod(word.substr(dash + 1));
    if (plus != std::string::npos) move.step = std::stod(word.substr(plus + 1));
    return move;
}

// "NAME SECONDS MOVE MOVE ..."; the move "only(parts)" hides all others
void addClips(std::vector<Skeleton::Clip>& clips, const std::string& line) {
    const std::vector<std::string> words = splitWords(line);
    if (words.size() < 2) throw std::runtime_error("a clip has a name and a length");
    const Pattern pattern(words[0]);
    for (const Pattern::Item& item : pattern.items) {
        Skeleton::Clip clip{pattern.name(item), std::stod(words[1]), {}};
        for (size_t i = 2; i < words.size(); ++i) clip.moves.push_back(readMove(pattern.use(words[i], item)));
        clips.push_back(clip);
    }
}
}  // namespace

std::vector<Skeleton> readSkeletonList(const std::string& file) {
    std::vector<Skeleton> skeletons;
    readLines(file, [&](const std::string& line) {
        const std::vector<std::string> words = splitWords(line);
        const std::string& kind = words[0];
        if (kind == "skeleton") {
            skeletons.emplace_back().name = words.at(1);
            if (words.size() > 2) skeletons.back().format = words[2];
            return;
        }
        if (skeletons.empty()) throw std::runtime_error("the list begins with a skeleton");
        Skeleton& skeleton = skeletons.back();
        const std::string rest = line.substr(kind.size());
        if (kind == "part") addParts(skeleton.parts, rest);
        else if (kind == "bone") skeleton.bones.push_back(readBone(rest));
        else if (kind == "skin") addSkins(skeleton, rest);
        else if (kind == "clip") addClips(skeleton.clips, rest);
        else throw std::runtime_error("unknown word " + kind);
    });
    return skeletons;
}

// "pop: scale 0=0.2 0.6=1.15 1=1  alpha 0=0 0.3=1" is a motion with two tracks, whose keys are "share of the
// time=value". "scale~" eases in and out between its keys.
Motions readMotions(const std::string& file) {
    Motions motions;
    readLines(file, [&](const std::string& line) {
        const size_t colon = line.find(':');
        if (colon == std::string::npos) throw std::runtime_error("a motion has a name and a colon");
        Motion& motion = motions[line.substr(0, colon)];
        std::string track;
        bool soft = false;
        for (const std::string& word : splitWords(line.substr(colon + 1))) {
            const size_t equals = word.find('=');
            if (equals == std::string::npos) {
                soft = word.ends_with('~');
                track = word.substr(0, word.size() - soft);
                continue;
            }
            MotionKey key{std::stod(word.substr(0, equals)), {}, soft};
            std::stringstream numbers(word.substr(equals + 1));
            for (std::string number; std::getline(numbers, number, '/');) key.values.push_back(std::stod(number));
            motion[track].push_back(key);
        }
    });
    return motions;
}

bool matches(const std::string& name, const std::string& wanted) {
    std::stringstream list(wanted);
    for (std::string one; std::getline(list, one, ',');) {
        if (one == name || (one.ends_with('*') && name.starts_with(one.substr(0, one.size() - 1)))) return true;
    }
    return false;
}

}  // namespace content
