#pragma once

#include <functional>
#include <string>

namespace engine {

class Texture;

// Loads each picture file only once. Entries are kept by full path, so that every name of a file finds the same one.
class TextureCache {
public:
    // Null when the file is missing or no picture. Other threads decode it; a frame that shows it before they have
    // finished waits for them.
    static Texture* load(const std::string& name);

    // Whether a picture is still being decoded, so that a frame which shows it would have to wait.
    static bool isLoading();

    // Takes a texture out of the cache. Nodes that show it keep it. An unknown name does nothing.
    static void remove(const std::string& name);

    // Reads the file on another thread; `done` is always called in a later frame, with null when it failed.
    static void loadAsync(const std::string& name, std::function<void(Texture*)> done);
};

}  // namespace engine
