#pragma once

#include <functional>
#include <string>

namespace engine {

class Program;

// The programs by name: those of the layer, made when first asked for, and those that the game adds.
class ProgramCache {
public:
    static constexpr const char* kSprite = "sprite";            // vertices in world points, here and below
    static constexpr const char* kSpriteGrey = "spriteGrey";
    static constexpr const char* kLabel = "label";
    static constexpr const char* kLabelGrey = "labelGrey";      // what a label uses for `kSpriteGrey`

    // Vertex shaders for programs of the game.
    static const char* const kWorldVertexText;                  // projection only
    static const char* const kLocalVertexText;                  // projection x model-view

    // For the layer itself. A texture coordinate below 0, which counts without its sign, tells what a letter draws: u its
    // outline, v its shadow.
    static const char* const kLabelVertexText;

    // Null when missing.
    static Program* get(const std::string& name);
    static void add(Program* program, const std::string& name);

    // After a lost context: the layer's programs, then the hook, which does the same for those of the game.
    static void reload();
    static void setReloadHook(std::function<void()> hook);
};

}  // namespace engine
