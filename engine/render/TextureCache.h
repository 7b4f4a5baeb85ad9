#pragma once

#include <functional>
#include <string>

namespace engine {

class Texture;

// One upload for each picture file. Entries go by full path, so the relative name given at loading removes them too.
class TextureCache {
public:
    // Null when missing or no picture. Other threads decode it until a frame shows it.
    static Texture* load(const std::string& name);

    // Whether one of them is still being decoded: a frame that shows it would have to wait.
    static bool isLoading();

    // Whoever shows the texture keeps it. Unknown: nothing.
    static void remove(const std::string& name);

    // Reads the file on another thread; `done` is always called in a later frame, with null when it failed.
    static void loadAsync(const std::string& name, std::function<void(Texture*)> done);
};

}  // namespace engine
