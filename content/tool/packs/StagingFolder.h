#pragma once

#include <string>

namespace lumaro2d {
class LMArray;
class LMDictionary;
}

namespace content {

class Output;

// A temporary folder in which the game's own packagers work: they read sources from one folder and write packs into
// another. Add the sources, call a packager of `DataConfig`, and move its packs into the assets.
class StagingFolder {
public:
    explicit StagingFolder(const Output& output);
    ~StagingFolder();
    StagingFolder(const StagingFolder&) = delete;
    StagingFolder& operator=(const StagingFolder&) = delete;

    // Writes a source as a property list or as JSON, by the ending of its name.
    void add(const std::string& name, const lumaro2d::LMDictionary* source) const;
    void add(const std::string& name, const lumaro2d::LMArray* source) const;

    // Moves a pack into the assets. Throws std::runtime_error when there is none.
    void moveToAssets(const std::string& pack, const std::string& asset) const;

private:
    const Output& output;
    std::string folder;
};

}  // namespace content
