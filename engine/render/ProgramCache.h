#pragma once

#include <functional>
#include <string>

namespace engine {

class Program;

// The programs by name: the engine's own, made when first asked for, and those that the game adds.
class ProgramCache {
public:
    static constexpr const char* kSprite = "sprite";            // vertices in world points, here and below
    static constexpr const char* kSpriteGrey = "spriteGrey";
    static constexpr const char* kLabel = "label";
    static constexpr const char* kLabelGrey = "labelGrey";      // used by labels that were given `kSpriteGrey`

    // Vertex shaders for programs of the game.
    static const char* const kWorldVertexText;                  // projection only
    static const char* const kLocalVertexText;                  // projection x model-view

    // For the engine's own use. The sign of a letter's texture coordinates tells what is drawn: its outline when u is
    // below 0, its shadow when v is.
    static const char* const kLabelVertexText;

    // Null when missing.
    static Program* get(const std::string& name);
    static void add(Program* program, const std::string& name);

    // Called after a lost context: makes the engine's programs again, then calls the hook, which does so for the
    // game's.
    static void reload();
    static void setReloadHook(std::function<void()> hook);
};

}  // namespace engine
