#pragma once

#include <functional>
#include <string>

namespace engine {

class Program;

// The programs by name: the engine's own, made when first asked for, and those that the game adds.
class ProgramCache {
public:
    static constexpr const char* kSprite = "sprite";            // these four take vertices in world points
    static constexpr const char* kSpriteGrey = "spriteGrey";
    static constexpr const char* kLabel = "label";
    static constexpr const char* kLabelGrey = "labelGrey";      // used by labels that were given `kSpriteGrey`

    // Vertex shaders for the game's own programs.
    static const char* const kWorldVertexSource;                // for vertices in world points
    static const char* const kLocalVertexSource;                // for vertices in a node's own points

    // For the engine's own use. The vertex shader for letters. The signs of a letter's texture coordinates say what is
    // drawn: u below 0 stands for its outline, v below 0 for its shadow.
    static const char* const kLabelVertexSource;

    // Null when missing.
    static Program* get(const std::string& name);
    static void add(Program* program, const std::string& name);

    // Called after the GL context was lost: makes the engine's programs again, then calls the hook, which has to make
    // the game's programs again.
    static void reload();
    static void setReloadHook(std::function<void()> hook);
};

}  // namespace engine
