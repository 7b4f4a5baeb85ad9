#include "content/tool/packs/Scenes.h"

#include <algorithm>
#include <sstream>
#include <vector>

#include "content/tool/Output.h"
#include "content/tool/packs/Records.h"
#include "content/tool/packs/Sources.h"
#include "framework/json/LMPlistHelper.h"

using namespace lumaro2d;

namespace content {

namespace {

struct Line {
    int role = 0, expression = 0;
    bool isRight = false;                               // whether the role usually stands on the right
    std::string text;
};

struct Actor {
    int role;
    int position;                                       // 1 to 6 from the left
    std::string key;                                    // the name of this position in the file of scenes
    int expression = 0;                                 // as in the role's most recent line
};

Line readLine(const std::string& source, const LMDictionary* story) {
    std::istringstream words(source);
    std::string name;
    Line line;
    words >> name >> line.expression >> line.text;
    line.role = needDictionary(story, "Cast")->tryToGetIntValue(name);
    eachText(needArray(story, "Right"), [&](const std::string& other) { line.isRight |= other == name; });
    if (line.role == 0 || line.text.empty()) throw std::runtime_error("no line of a scene: " + source);
    return line;
}

// Gives everybody who speaks in a scene a position for the whole scene. Each side is filled from the edge to the
// middle. When all of them belong to the right side, the second one stands on the left, so that the first two face each
// other.
std::vector<Actor> castRoles(const std::vector<Line>& lines) {
    static const std::vector<Actor> kLeft = {{0, 1, "lr"}, {0, 2, "lr2"}, {0, 3, "lr3"}};
    static const std::vector<Actor> kRight = {{0, 6, "rr"}, {0, 5, "rr2"}, {0, 4, "rr3"}};
    const bool isLeftEmpty = std::all_of(lines.begin(), lines.end(), [](const Line& line) { return line.isRight; });
    size_t taken[] = {0, 0};
    std::vector<Actor> cast;
    for (const Line& line : lines) {
        const auto isSame = [&](const Actor& actor) { return actor.role == line.role; };
        if (std::any_of(cast.begin(), cast.end(), isSame)) continue;
        const bool isRight = line.isRight && !(isLeftEmpty && cast.size() == 1);
        cast.push_back((isRight ? kRight : kLeft).at(taken[isRight]++));
        cast.back().role = line.role;
    }
    return cast;
}

LMDictionary* createScene(const LMDictionary* scene, const LMDictionary* story) {
    std::vector<Line> lines;
    eachText(needArray(scene, "Lines"), [&](const std::string& line) { lines.push_back(readLine(line, story)); });
    std::vector<Actor> cast = castRoles(lines);
    auto* steps = LMArray::create();
    for (const Line& line : lines) {
        auto* step = createRecord({{"ID", static_cast<int>(steps->count()) + 1}, {"tk", line.text}});
        for (Actor& actor : cast) {
            if (actor.role == line.role) {
                actor.expression = line.expression;
                step->set(LMString::create(std::to_string(actor.position)), "fr");
            }
            step->set(LMNumber::create(actor.role), actor.key);
            step->set(LMNumber::create(actor.expression), actor.key.substr(0, 2) + "i" + actor.key.substr(2));
        }
        steps->add(step);
    }
    return createRecord({{"ID", scene->at("ID")}, {"Steps", steps}});
}

}  // namespace

void writeScenes(const Sources& sources, const Output& output) {
    const auto* story = sources.readDictionary("config/story.json");
    auto* scenes = LMDictionary::create();
    eachDictionary(needArray(story, "Scenes"), [&](const LMDictionary* scene) {
        scenes->set(createScene(scene, story), std::to_string(scene->tryToGetIntValue("ID")));
    });
    LMPlistHelper::writeDictionaryToFile(scenes, output.getPath("Config/Scenario.plist"));
}

}  // namespace content
