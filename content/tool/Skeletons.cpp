#include "content/tool/Skeletons.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <vector>

#include "content/tool/Picture.h"
#include "content/tool/Resolution.h"
#include "content/tool/Sheet.h"
#include "content/tool/SkeletonWriter.h"
#include "content/tool/Texts.h"

namespace content {

namespace {
// Raised whenever the same lists would give other files.
constexpr const char* kVersion = "skeletons 4";

// The pictures of all parts and skins by name. Those that look alike are one.
class Regions {
public:
    Regions(const Skeleton& skeleton, const std::string& language, double scale, const Drawings& drawings)
        : drawings(drawings), language(language), scale(scale) {
        for (const Skeleton::Part& part : skeleton.parts) if (!part.hidden) add(part.name, part);
        for (const auto& [skin, parts] : skeleton.skins) {
            for (const Skeleton::Part& part : parts) add(skin + "/" + part.name, part);
        }
    }

    std::string getSource() const {
        std::string source;
        for (const Region& region : regions) source += region.name + drawn[region.picture];
        return source;
    }

    Sheet draw() const {
        std::vector<Picture> pictures;
        for (const std::string& svg : drawn) pictures.push_back(renderSvg(svg));
        return Sheet(std::move(pictures));
    }

    std::string writeAtlas(const std::string& picture, const Sheet& sheet) const {
        std::ostringstream atlas;
        atlas << "\n" << picture << "\nsize: " << sheet.width << ", " << sheet.height
              << "\nformat: RGBA8888\nfilter: Linear,Linear\nrepeat: none\n";
        for (const Region& region : regions) {
            const Picture& whole = sheet.pictures[region.picture];
            const Box& part = sheet.contents[region.picture];
            const Box& place = sheet.places[region.picture];
            atlas << region.name << "\n  rotate: false\n  xy: " << place.x << ", " << place.y
                  << "\n  size: " << place.width << ", " << place.height
                  << "\n  orig: " << whole.width << ", " << whole.height
                  << "\n  offset: " << part.x << ", " << whole.height - part.y - part.height << "\n  index: -1\n";
        }
        return atlas.str();
    }

private:
    struct Region {
        std::string name;
        size_t picture;
    };

    void add(const std::string& name, const Skeleton::Part& part) {
        const double partScale = part.soft ? scale / 3 : scale;
        const std::string svg = drawings.makeSvg(part.layers, part.width, part.height, partScale, language);
        const auto known = std::find(drawn.begin(), drawn.end(), svg);
        regions.push_back({name, static_cast<size_t>(known - drawn.begin())});
        if (known == drawn.end()) drawn.push_back(svg);
    }

    const Drawings& drawings;
    const std::string language;
    const double scale;
    std::vector<Region> regions;
    std::vector<std::string> drawn;                 // as SVG
};

void buildSkeleton(const Skeleton& skeleton, const std::string& language, const Motions& motions,
                   const Resolution& resolution, const Drawings& drawings, Output& output) {
    const Regions regions(skeleton, language, resolution.scale, drawings);
    const std::string bones = writeSkeleton(skeleton, motions);
    const std::string prefix = std::string(resolution.folder) + "/" + skeleton.name;
    const std::string picture = prefix + "." + skeleton.format;
    output.make({prefix + ".json", prefix + ".atlas", picture}, kVersion + bones + regions.getSource(), [&] {
        const Sheet sheet = regions.draw();
        savePicture(sheet.draw(), output.getPath(picture));
        std::ofstream(output.getPath(prefix + ".atlas"))
            << regions.writeAtlas(std::filesystem::path(picture).filename(), sheet);
        std::ofstream(output.getPath(prefix + ".json")) << bones;
    });
}

// A name with "{language}" stands for one skeleton in each language.
std::vector<std::pair<Skeleton, std::string>> translate(const Skeleton& skeleton) {
    const std::string mark = "{language}";
    const size_t at = skeleton.name.find(mark);
    if (at == std::string::npos) return {{skeleton, "En"}};
    std::vector<std::pair<Skeleton, std::string>> all;
    for (const std::string language : kLanguages) {
        all.emplace_back(skeleton, language);
        all.back().first.name.replace(at, mark.size(), language);
    }
    return all;
}
}  // namespace

void addSkeletons(const std::string& source, const Drawings& drawings, Output& output) {
    const Motions motions = readMotions(source + "/skeletons/motions.txt");
    std::vector<std::filesystem::path> lists;
    for (const auto& entry : std::filesystem::directory_iterator(source + "/skeletons")) {
        if (entry.path().filename() != "motions.txt") lists.push_back(entry.path());
    }
    std::sort(lists.begin(), lists.end());
    for (const auto& list : lists) {
        for (const Skeleton& listed : readSkeletonList(list)) {
            for (const auto& [skeleton, language] : translate(listed)) {
                for (const Resolution& resolution : kResolutions) {
                    output.add(list.filename().string() + ": " + skeleton.name, [=, &drawings, &output] {
                        buildSkeleton(skeleton, language, motions, resolution, drawings, output);
                    });
                }
            }
        }
    }
}

}  // namespace content
