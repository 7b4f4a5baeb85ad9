#pragma once

#include <string>
#include <vector>

namespace lumaro2d {
class LMArray;
class LMDictionary;
}

namespace content {

// The readable files that packs are made from.
class Sources {
public:
    explicit Sources(const std::string& folder);

    // The results are autoreleased. Both throw std::runtime_error when the file is missing or broken, or has an array
    // instead of a dictionary or the reverse.
    lumaro2d::LMDictionary* readDictionary(const std::string& name) const;
    lumaro2d::LMArray* readArray(const std::string& name) const;

    std::string getPath(const std::string& name) const { return folder + "/" + name; }

    // The text of all these files together, which changes whenever one of them does.
    std::string join(const std::vector<std::string>& names) const;

private:
    std::string folder;
};

}  // namespace content
