#include "engine/render/Program.h"

#include <GLES2/gl2.h>

#include "engine/base/Log.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/Window.h"

namespace engine {

namespace {
// Sets the highest precision that the device has, as world points need it; a shader may still choose its own.
constexpr const char* kFragmentStart =
    "#ifdef GL_FRAGMENT_PRECISION_HIGH\n"
    "precision highp float;\n"
    "#else\n"
    "precision mediump float;\n"
    "#endif\n";

void report(const char* problem, uint32_t object, decltype(&glGetShaderInfoLog) readLog) {
    char message[1024] = "";
    readLog(object, sizeof message, nullptr, message);
    Log::write("Error: %s: %s", problem, message);
}

uint32_t compile(uint32_t kind, const char* start, const std::string& text) {
    const uint32_t shader = glCreateShader(kind);
    const char* texts[] = {start, text.c_str()};
    glShaderSource(shader, 2, texts, nullptr);
    glCompileShader(shader);
    GLint compiled = GL_FALSE;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;

    report("a shader does not compile", shader, glGetShaderInfoLog);
    glDeleteShader(shader);
    return 0;
}

// Returns the handle of a new GL program, or 0 when it doesn't compile or link.
uint32_t link(const std::string& vertexSource, const std::string& fragmentSource) {
    const uint32_t vertexShader = compile(GL_VERTEX_SHADER, "", vertexSource);
    const uint32_t fragmentShader = compile(GL_FRAGMENT_SHADER, kFragmentStart, fragmentSource);
    uint32_t program = 0;
    if (vertexShader && fragmentShader) {
        program = glCreateProgram();
        glAttachShader(program, vertexShader);
        glAttachShader(program, fragmentShader);
        glBindAttribLocation(program, 0, "a_position");
        glBindAttribLocation(program, 1, "a_color");
        glBindAttribLocation(program, 2, "a_texCoord");
        glLinkProgram(program);
    }
    glDeleteShader(vertexShader);
    glDeleteShader(fragmentShader);
    if (!program) return 0;

    GLint linked = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return program;
    report("a shader program does not link", program, glGetProgramInfoLog);
    glDeleteProgram(program);
    return 0;
}
}  // namespace

Program::~Program() { reset(); }

Program* Program::create(const std::string& vertexSource, const std::string& fragmentSource) {
    return createRef<Program>(vertexSource, fragmentSource);
}

bool Program::init(const std::string& newVertexSource, const std::string& newFragmentSource) {
    reset();
    vertexSource = newVertexSource;
    fragmentSource = newFragmentSource;
    return prepare();
}

void Program::reset() {
    if (handle && contextNumber == Window::getContextNumber()) glDeleteProgram(handle);
    handle = 0;
    contextNumber = 0;
    locations.clear();
}

// Links the program, unless that was done in the current GL context. False when it failed. Without graphics there is
// nothing to do.
bool Program::prepare() const {
    const int present = Window::getContextNumber();
    if (!present) return true;
    if (contextNumber != present) {
        contextNumber = present;
        locations.clear();
        handle = link(vertexSource, fragmentSource);
    }
    return handle != 0;
}

void Program::use() {
    prepare();
    if (Window::getContextNumber()) glUseProgram(handle);
}

int Program::getUniform(const std::string& name) const {
    if (!prepare()) return -1;
    const auto known = locations.find(name);
    if (known != locations.end()) return known->second;
    const int location = Window::getContextNumber() ? glGetUniformLocation(handle, name.c_str())
                                                    : static_cast<int>(locations.size());
    return locations[name] = location;
}

void Program::setUniform(int location, int value) {
    if (Window::getContextNumber()) glUniform1i(location, value);
}

void Program::setUniform(int location, float value) {
    if (Window::getContextNumber()) glUniform1f(location, value);
}

void Program::setUniform(int location, const Vec2& value) {
    if (Window::getContextNumber()) glUniform2f(location, value.x, value.y);
}

void Program::setUniform(int location, const Vec3& value) {
    if (Window::getContextNumber()) glUniform3f(location, value.x, value.y, value.z);
}

void Program::setUniform(int location, const Vec4& value) {
    if (Window::getContextNumber()) glUniform4f(location, value.x, value.y, value.z, value.w);
}

void Program::setUniform(int location, const Mat4& value) {
    if (Window::getContextNumber()) glUniformMatrix4fv(location, 1, GL_FALSE, &value[0][0]);
}

}  // namespace engine
