#include <cstdio>
#include <exception>

#include "content/tool/Drawing.h"
#include "content/tool/Output.h"
#include "content/tool/Pictures.h"
#include "content/tool/Skeletons.h"
#include "content/tool/Sounds.h"
#include "content/tool/Texts.h"

// Makes the game's assets from the content folder.
int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Use: content SOURCE ASSETS\n");
        return 2;
    }
    const std::string source = argv[1], assets = argv[2];
    try {
        content::Output output(assets);
        const content::Drawings drawings(source + "/drawings", assets + "/Font");
        content::addPictures(source, drawings, output);
        content::addSkeletons(source, drawings, output);
        content::addTexts(source, output);
        content::addSounds(source, output);
        return output.finish() ? 1 : 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
