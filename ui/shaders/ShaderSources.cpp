#include "ui/shaders/ShaderSources.h"

#include "engine/render/ProgramCache.h"
#include "ui/shaders/LMShaders.h"

using namespace engine;

namespace {
constexpr const char* kPositionVertexSource = R"(
attribute vec4 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_projection;
uniform mat4 u_modelView;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec2 v_position;
void main() {
    gl_Position = u_projection * TRANSFORM(a_position);
    v_color = a_color;
    v_texCoord = a_texCoord;
    v_position = a_position.xy;
}
)";
constexpr const char* kInWorldPoints = "#define TRANSFORM(position) (position)\n";
constexpr const char* kInLocalPoints = "#define TRANSFORM(position) (u_modelView * (position))\n";

// Adds a band of light to a picture. The band lies between the corners `u_shineXY1` and `u_shineXY2` and moves to the
// right as `u_shineTime` goes from 0 to 1. Transparent parts of the picture stay transparent.
constexpr const char* kShineFragmentSource = R"(
uniform sampler2D u_texture;
uniform float u_shineWidth;
uniform float u_shineTime;
uniform vec2 u_shineXY1;
uniform vec2 u_shineXY2;
uniform vec4 u_shineColor1;
uniform vec4 u_shineColor2;
uniform vec4 u_shineColor3;
uniform vec3 u_shinePositions;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec2 v_position;
vec4 getLight(float place) {
    vec3 stops = u_shinePositions;
    if (place < stops.x || place > stops.z) return vec4(0.0);
    if (place <= stops.y) return mix(u_shineColor1, u_shineColor2, SHARE((place - stops.x) / (stops.y - stops.x)));
    return mix(u_shineColor2, u_shineColor3, SHARE((place - stops.y) / (stops.z - stops.y)));
}
void main() {
    vec4 color = v_color * texture2D(u_texture, v_texCoord);
    float width = abs(u_shineXY2.x - u_shineXY1.x);
    float offset = u_shineTime * (WAY(width) + u_shineWidth) - width;
    vec2 low = min(u_shineXY1, u_shineXY2) + vec2(offset - width, 0.0);
    vec2 high = max(u_shineXY1, u_shineXY2) + vec2(offset + width, 0.0);
    if (all(greaterThanEqual(v_position, low)) && all(lessThanEqual(v_position, high))) {
        vec2 across = u_shineXY2 - u_shineXY1;
        vec4 light = getLight(dot(across, v_position - u_shineXY1 - vec2(offset, 0.0)) / dot(across, across));
        color.rgb += color.a * light.a * light.rgb;
    }
    gl_FragColor = color;
}
)";
constexpr const char* kSoftAndTwice = "#define SHARE(x) smoothstep(0.0, 1.0, x)\n#define WAY(width) (2.0 * width)\n";
constexpr const char* kLinearAndOnce = "#define SHARE(x) (x)\n#define WAY(width) (width)\n";

// The alpha channel of the texture holds the glyph, the red channel the glyph widened by its outline. `u_effectType` is
// 0 for the text, 1 for the outline and 2 for the shadow. The outline only fills what the text, drawn over it, leaves
// free.
constexpr const char* kGradientFragmentSource = R"(
uniform sampler2D u_texture;
uniform vec4 u_textColor;
uniform vec4 u_topColor;
uniform vec4 u_bottomColor;
uniform float u_textHeight;
uniform float u_line;
uniform vec4 u_effectColor;
uniform int u_effectType;
varying vec4 v_color;
varying vec2 v_texCoord;
varying vec2 v_position;
void main() {
    vec4 texel = texture2D(u_texture, v_texCoord);
    if (u_effectType == 0) {
        float lineHeight = u_textHeight / u_line;
        float height = u_line > 1.5 ? mod(v_position.y, lineHeight) : v_position.y;
        vec3 color = mix(u_bottomColor.rgb, u_topColor.rgb, smoothstep(0.04, 0.96, height / lineHeight));
        gl_FragColor = v_color * vec4(color, u_textColor.a * texel.a);
        return;
    }
    float shape = texel.r;
    if (u_effectType == 1) {
        float text = v_color.a * u_textColor.a * texel.a;
        shape = max(texel.r - texel.a, 0.0) / max(1.0 - text, 0.004);
    }
    gl_FragColor = v_color * vec4(u_effectColor.rgb, u_effectColor.a * shape);
}
)";

// Uncovers a picture with a soft edge that crosses it from one of the sides, or from a corner for the angles between
// them. `time` counts from 0 to 1 and a little beyond, so that the soft edge leaves the picture too.
constexpr const char* kBrushFragmentSource = R"(
uniform sampler2D u_texture;
uniform float u_BrushRorate;
uniform float u_BrushTime;
uniform float u_BrushDura;
uniform float u_BrushRatio;
varying vec4 v_color;
varying vec2 v_texCoord;
const float kSoftness = 0.1;
const float kHalfTurn = 3.1415926;
float fromBottom(float time) { return smoothstep(1.0 - time, 1.0 - time + kSoftness, v_texCoord.y); }
float fromLeft(float time) { return 1.0 - smoothstep(time - kSoftness, time, v_texCoord.x); }
float fromEdge(float way, float distance) { return way <= 0.0 ? 0.0 : smoothstep(0.0, kSoftness * way, distance); }
float fromBottomLeft(float time, float degrees) {
    float angle = degrees * kHalfTurn / 180.0;
    float diagonal = atan(1.0 / u_BrushRatio);
    float way = time * cos(abs(diagonal - angle)) / sin(diagonal);
    float reached = way / sin(angle);
    return fromEdge(way, (reached - v_texCoord.x - u_BrushRatio * (1.0 - v_texCoord.y) / tan(angle)) * sin(angle));
}
float fromTopLeft(float time, float degrees) {
    float angle = (degrees - 90.0) * kHalfTurn / 180.0;
    float diagonal = atan(u_BrushRatio);
    float way = time * cos(abs(diagonal - angle)) / cos(diagonal);
    float reached = way / cos(angle);
    return fromEdge(way, (reached - v_texCoord.x - u_BrushRatio * v_texCoord.y * tan(angle)) * cos(angle));
}
float getShare(float time, float degrees) {
    if (time < 0.0) return 0.0;
    if (degrees == 0.0) return fromBottom(time);
    if (degrees < 90.0) return fromBottomLeft(time, degrees);
    if (degrees == 90.0) return fromLeft(time);
    if (degrees < 180.0) return fromTopLeft(time, degrees);
    if (degrees == 180.0) return 1.0 - fromBottom(1.0 - time);
    if (degrees < 270.0) return 1.0 - fromBottomLeft(1.0 - time, degrees - 180.0);
    if (degrees == 270.0) return 1.0 - fromLeft(1.0 - time);
    return 1.0 - fromTopLeft(1.0 - time, degrees - 180.0);
}
void main() {
    float share = getShare(u_BrushTime / u_BrushDura + kSoftness, mod(u_BrushRorate, 360.0));
    gl_FragColor = v_color * texture2D(u_texture, v_texCoord) * share;
}
)";

constexpr const char* kBlurFragmentSource = R"(
uniform sampler2D u_texture;
uniform vec2 u_Blur_unit;
uniform float u_Blur_radius;
uniform float u_Blur_sigma;
varying vec4 v_color;
varying vec2 v_texCoord;
const float kMaxRadius = 10.0;
void main() {
    float radius = clamp(u_Blur_radius, 1.0, kMaxRadius);
    float spread = max(2.0 * u_Blur_sigma * u_Blur_sigma, 0.001);
    vec3 sum = vec3(0.0);
    float weights = 0.0;
    for (float x = -kMaxRadius; x <= kMaxRadius; x += 1.0) {
        for (float y = -kMaxRadius; y <= kMaxRadius; y += 1.0) {
            if (abs(x) > radius || abs(y) > radius) continue;
            float weight = exp(-(x * x + y * y) / spread);
            sum += texture2D(u_texture, v_texCoord + vec2(x, y) * u_Blur_unit).rgb * weight;
            weights += weight;
        }
    }
    // The colours are premultiplied: limited to the alpha, transparent parts don't glow.
    float alpha = texture2D(u_texture, v_texCoord).a;
    gl_FragColor = v_color * vec4(min(sum / weights, vec3(alpha)), alpha);
}
)";
}  // namespace

ShaderSource getShaderSource(int id) {
    switch (id) {
        case LMShaders::kShine:
            return {std::string(kInWorldPoints) + kPositionVertexSource,
                    std::string(kSoftAndTwice) + kShineFragmentSource};
        case LMShaders::kVerticalGradient:
            return {std::string(kInLocalPoints) + kPositionVertexSource, kGradientFragmentSource};
        case LMShaders::kBrush: return {ProgramCache::kWorldVertexSource, kBrushFragmentSource};
        case LMShaders::kBlur: return {ProgramCache::kWorldVertexSource, kBlurFragmentSource};
        default: return {};
    }
}

ShaderSource getShineSpriteSource() {
    return {std::string(kInWorldPoints) + kPositionVertexSource, std::string(kLinearAndOnce) + kShineFragmentSource};
}
