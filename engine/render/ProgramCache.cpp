#include "engine/render/ProgramCache.h"

#include <utility>

#include "engine/base/Map.h"
#include "engine/render/Program.h"

namespace engine {

namespace {
constexpr const char* kSpriteColorSource = R"(
uniform sampler2D u_texture;
varying vec4 v_color;
varying vec2 v_texCoord;
vec4 getColor() { return v_color * texture2D(u_texture, v_texCoord); }
)";

// The alpha of a texel holds the glyph's coverage, its red that of the glyph with its outline. The text is drawn over
// its outline. Where it covers a texel only partly, the outline is drawn stronger, so that no background shines
// through between them. `u_textOpacity` is the text's opacity divided by the outline's.
constexpr const char* kLabelColorSource = R"(
uniform sampler2D u_texture;
uniform float u_textOpacity;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec2 v_effect;
vec4 getColor() {
    vec4 texel = texture2D(u_texture, v_texCoord);
    float outline = max(texel.r - texel.a, 0.0) / max(1.0 - v_color.a * u_textOpacity * texel.a, 0.004);
    float shape = v_effect.x > 0.5 ? outline : v_effect.y > 0.5 ? texel.r : texel.a;
    return vec4(v_color.rgb, v_color.a * shape);
}
)";

constexpr const char* kPlainSource = "void main() { gl_FragColor = getColor(); }";

constexpr const char* kGreySource = R"(
void main() {
    vec4 color = getColor();
    gl_FragColor = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
}
)";

struct BuiltInProgram {
    const char* name;
    const char* const& vertexSource;
    const char* colorSource;
    const char* mainSource;

    std::string getFragmentSource() const { return std::string(colorSource) + mainSource; }
};
constexpr BuiltInProgram kBuiltInPrograms[] = {
    {ProgramCache::kSprite, ProgramCache::kWorldVertexSource, kSpriteColorSource, kPlainSource},
    {ProgramCache::kSpriteGrey, ProgramCache::kWorldVertexSource, kSpriteColorSource, kGreySource},
    {ProgramCache::kLabel, ProgramCache::kLabelVertexSource, kLabelColorSource, kPlainSource},
    {ProgramCache::kLabelGrey, ProgramCache::kLabelVertexSource, kLabelColorSource, kGreySource},
};

struct Cache {
    Map<std::string, Program*> programs;
    std::function<void()> reloadHook;
};

// Never destroyed: the GL may be gone when the process ends.
Cache& cache() {
    static Cache* shared = [] {
        auto* created = new Cache;
        for (const BuiltInProgram& builtIn : kBuiltInPrograms) {
            created->programs.set(builtIn.name, Program::create(builtIn.vertexSource, builtIn.getFragmentSource()));
        }
        return created;
    }();
    return *shared;
}
}  // namespace

const char* const ProgramCache::kWorldVertexSource = R"(
attribute vec4 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_projection;
varying vec4 v_color;
varying vec2 v_texCoord;
void main() {
    gl_Position = u_projection * a_position;
    v_color = a_color;
    v_texCoord = a_texCoord;
}
)";

const char* const ProgramCache::kLocalVertexSource = R"(
attribute vec4 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_projection;
uniform mat4 u_modelView;
varying vec4 v_color;
varying vec2 v_texCoord;
void main() {
    gl_Position = u_projection * (u_modelView * a_position);
    v_color = a_color;
    v_texCoord = a_texCoord;
}
)";

const char* const ProgramCache::kLabelVertexSource = R"(
attribute vec4 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_projection;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec2 v_effect;
void main() {
    gl_Position = u_projection * a_position;
    v_color = a_color;
    v_texCoord = abs(a_texCoord);
    v_effect = vec2(lessThan(a_texCoord, vec2(0.0)));
}
)";

Program* ProgramCache::get(const std::string& name) { return cache().programs.at(name); }

void ProgramCache::add(Program* program, const std::string& name) {
    if (program) cache().programs.set(name, program);
}

void ProgramCache::reload() {
    for (const BuiltInProgram& builtIn : kBuiltInPrograms) {
        Program* program = get(builtIn.name);
        program->reset();
        program->init(builtIn.vertexSource, builtIn.getFragmentSource());
    }
    const auto hook = cache().reloadHook;
    if (hook) hook();
}

void ProgramCache::setReloadHook(std::function<void()> hook) { cache().reloadHook = std::move(hook); }

}  // namespace engine
