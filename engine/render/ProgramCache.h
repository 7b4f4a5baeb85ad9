#pragma once

#include <functional>
#include <string>

namespace engine {

class Program;

// The programs by name: those of the layer, made when first asked for, and those that the game adds.
class ProgramCache {
public:
    static constexpr const char* kSprite = "sprite";            // vertices in world points
    static constexpr const char* kSpriteGrey = "spriteGrey";
    static constexpr const char* kLabel = "label";              // vertices in the label's own points
    static constexpr const char* kLabelGrey = "labelGrey";      // what a label uses for `kSpriteGrey`

    // Vertex shaders for programs of the game.
    static const char* const kWorldVertexText;                  // projection only
    static const char* const kLocalVertexText;                  // projection x model-view

    // Null when missing.
    static Program* get(const std::string& name);
    static void add(Program* program, const std::string& name);

    // After a lost context: the layer's programs, then the hook, which does the same for those of the game.
    static void reload();
    static void setReloadHook(std::function<void()> hook);
};

}  // namespace engine
