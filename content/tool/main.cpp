#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "content/tool/BitmapFonts.h"
#include "content/tool/Drawing.h"
#include "content/tool/Output.h"
#include "content/tool/Pictures.h"
#include "content/tool/Skeletons.h"
#include "content/tool/Sounds.h"
#include "content/tool/Texts.h"

namespace {
// Adds the jobs that copy all files of `source`/files unchanged into the assets.
void addFiles(const std::string& source, content::Output& output) {
    namespace fs = std::filesystem;
    for (const auto& entry : fs::recursive_directory_iterator(source + "/files")) {
        if (!entry.is_regular_file()) continue;
        const std::string name = fs::relative(entry.path(), source + "/files");
        output.add(name, [&output, path = entry.path(), name] {
            std::ifstream file(path, std::ios::binary);
            const std::string bytes{std::istreambuf_iterator<char>(file), {}};
            output.makeIfChanged({name}, bytes,
                                 [&] { std::ofstream(output.getPath(name), std::ios::binary) << bytes; });
        });
    }
}
}  // namespace

// Makes the game's assets from the content folder.
int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Use: content SOURCE ASSETS\n");
        return 2;
    }
    const std::string source = argv[1], assets = argv[2];
    try {
        content::Output output(assets);
        const content::Drawings drawings(source + "/drawings", assets + "/Font",
                                         content::Texts(source + "/texts/UIGameText/UIGameText.txt"));
        content::addPictures(source, drawings, output);
        content::addBitmapFonts(source, drawings, output);
        content::addSkeletons(source, drawings, output);
        content::addTexts(source, output);
        content::addSounds(source, output);
        addFiles(source, output);
        return output.finish() ? 1 : 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
