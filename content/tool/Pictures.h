#pragma once

#include <string>
#include <vector>

#include "content/tool/Drawing.h"
#include "content/tool/Output.h"

namespace content {

// A picture that the game loads by its name, or a sprite sheet with many frames.
struct PictureFile {
    struct Frame {
        std::string name, layers, language = "En";
        double width = 0, height = 0;       // in units of 1,620 to the window's height; width 0: as wide as its text
        double radius = 0;                  // of its rounded corners
    };

    std::string name;                       // "MainMenuLayer/TopInfoNode", "Logo/Logo.png"
    std::string texture;                    // a sheet's texture file; empty for a single picture
    std::vector<Frame> frames;              // a single picture may have a second one: a drawing in crayons in its middle
    bool roomArt = false;                   // exists in one resolution only, as most art of rooms does
};

// Reads the lines of a list (see content/README.md). Throws std::runtime_error that names file and line.
std::vector<PictureFile> readPictureList(const std::string& file);

// Adds the jobs that make all pictures of the lists in `source`/pictures, and those of the rooms.
void addPictures(const std::string& source, const Drawings& drawings, Output& output);

}  // namespace content
