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
// Raise this number when the program makes other files from the same SVG text: otherwise they aren't made anew.
constexpr const char* kVersion = "skeletons 4";

constexpr double kScreen = 1620 * 2160;             // the area of a narrow window

// The atlas of a skeleton: the pictures of all parts and skins by name. Equal pictures are stored only once, unless
// they are larger than the screen.
class Regions {
public:
    Regions(const Skeleton& skeleton, const std::string& language, double scale, const Drawings& drawings)
        : drawings(drawings), scale(scale) {
        for (const Skeleton::Part& part : skeleton.parts) if (!part.hidden) add(part.name, part, language);
        for (const auto& [skin, parts] : skeleton.skins) {
            const bool isLanguage = std::find(std::begin(kLanguages), std::end(kLanguages), skin) != std::end(kLanguages);
            for (const Skeleton::Part& part : parts) add(skin + "/" + part.name, part, isLanguage ? skin : language);
        }
    }

    std::string getSource() const {
        std::string source;
        for (const Region& region : regions) source += region.name + pages[region.page][region.picture];
        return source;
    }

    size_t countPages() const { return pages.size(); }

    Sheet draw(size_t page) const {
        std::vector<Picture> pictures;
        for (const std::string& svg : pages[page]) pictures.push_back(renderSvg(svg));
        return Sheet(std::move(pictures));
    }

    std::string writeAtlas(size_t page, const std::string& picture, const Sheet& sheet) const {
        std::ostringstream atlas;
        atlas << "\n" << picture << "\nsize: " << sheet.width << ", " << sheet.height
              << "\nformat: RGBA8888\nfilter: Linear,Linear\nrepeat: none\n";
        for (const Region& region : regions) {
            if (region.page != page) continue;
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
        size_t page, picture;
    };

    void add(const std::string& name, const Skeleton::Part& part, const std::string& language) {
        const double partScale = part.soft ? scale / 3 : scale;
        const std::string svg = drawings.makeSvg(part.layers, part.width, part.height, partScale, language);
        if (part.width * part.height > kScreen) {
            regions.push_back({name, pages.size(), 0});
            pages.push_back({svg});
            return;
        }
        std::vector<std::string>& drawn = pages.front();
        const auto known = std::find(drawn.begin(), drawn.end(), svg);
        regions.push_back({name, 0, static_cast<size_t>(known - drawn.begin())});
        if (known == drawn.end()) drawn.push_back(svg);
    }

    const Drawings& drawings;
    const double scale;
    std::vector<Region> regions;

    // The pictures of each page, that is each texture, as SVG. A picture that is larger than the screen has a page of
    // its own: the game decodes pages in parallel, and a frame waits only for the pages that it shows.
    std::vector<std::vector<std::string>> pages = std::vector<std::vector<std::string>>(1);
};

void buildSkeleton(const Skeleton& skeleton, const std::string& language, const Motions& motions,
                   const Resolution& resolution, const Drawings& drawings, Output& output) {
    const Regions regions(skeleton, language, resolution.scale, drawings);
    const std::string bones = writeSkeleton(skeleton, motions);
    const std::string prefix = std::string(resolution.folder) + "/" + skeleton.name;
    std::vector<std::string> files{prefix + ".json", prefix + ".atlas"};
    for (size_t page = 0; page < regions.countPages(); ++page) {
        files.push_back(prefix + (page > 0 ? std::to_string(page + 1) : "") + "." + skeleton.format);
    }
    output.makeIfChanged(files, kVersion + bones + regions.getSource(), [&] {
        std::ofstream atlas(output.getPath(prefix + ".atlas"));
        for (size_t page = 0; page < regions.countPages(); ++page) {
            const std::string& picture = files[page + 2];
            const Sheet sheet = regions.draw(page);
            savePicture(sheet.draw(), output.getPath(picture));
            atlas << regions.writeAtlas(page, std::filesystem::path(picture).filename(), sheet);
        }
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
