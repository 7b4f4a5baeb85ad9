#include "engine/platform/JavaBridge.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <mutex>

#include <utf8cpp/utf8.h>

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/platform/JavaStandIn.h"

namespace engine {

namespace {
// The Java machine that loaded this library, and the loader of the host's classes: a thread that Java did not start
// finds only the system's classes by itself.
JavaVM* machine = nullptr;
jobject classLoader = nullptr;

struct JavaMethod {
    jclass type = nullptr;
    jmethodID id = nullptr;     // null: there is no such method
};

jvalue toJvalue(std::monostate) { return {}; }
jvalue toJvalue(bool value) { return {.z = value}; }
jvalue toJvalue(int value) { return {.i = value}; }
jvalue toJvalue(int64_t value) { return {.j = value}; }
jvalue toJvalue(float value) { return {.f = value}; }
jvalue toJvalue(double value) { return {.d = value}; }
jvalue toJvalue(const std::string& value) { return {.l = JavaBridge::toJava(value)}; }
jvalue toJvalue(const std::vector<std::string>& value) { return {.l = JavaBridge::toJava(value)}; }
jvalue toJvalue(const std::vector<int>&) { return {}; }     // never an argument

void read(jvalue, std::monostate&) {}
void read(jvalue from, bool& into) { into = from.z; }
void read(jvalue from, int& into) { into = from.i; }
void read(jvalue from, int64_t& into) { into = from.j; }
void read(jvalue from, float& into) { into = from.f; }
void read(jvalue from, double& into) { into = from.d; }
void read(jvalue from, std::string& into) { into = JavaBridge::toText(static_cast<jstring>(from.l)); }
void read(jvalue from, std::vector<std::string>& into) { into = JavaBridge::toTexts(static_cast<jobjectArray>(from.l)); }
void read(jvalue from, std::vector<int>& into) {
    const auto list = static_cast<jintArray>(from.l);
    if (!list) return;
    JNIEnv* env = JavaBridge::getEnv();
    into.resize(env->GetArrayLength(list));
    env->GetIntArrayRegion(list, 0, static_cast<jsize>(into.size()), into.data());
}

// True when an exception was pending.
bool clearException(JNIEnv* env) {
    if (!env->ExceptionCheck()) return false;
    env->ExceptionClear();
    return true;
}

// The class loader of the calling thread, as a global reference that is never released.
jobject findClassLoader(JNIEnv* env) {
    if (env->PushLocalFrame(4) != 0) return nullptr;
    const jclass type = env->FindClass("java/lang/Thread");
    const jmethodID getCurrent = env->GetStaticMethodID(type, "currentThread", "()Ljava/lang/Thread;");
    const jmethodID getLoader = env->GetMethodID(type, "getContextClassLoader", "()Ljava/lang/ClassLoader;");
    const jobject thread = env->CallStaticObjectMethod(type, getCurrent);
    jobject loader = clearException(env) ? nullptr : env->CallObjectMethod(thread, getLoader);
    if (clearException(env)) loader = nullptr;
    if (loader) loader = env->NewGlobalRef(loader);
    env->PopLocalFrame(nullptr);
    return loader;
}

jclass findClass(JNIEnv* env, const std::string& name) {
    if (jclass found = env->FindClass(name.c_str())) return found;
    env->ExceptionClear();
    if (!classLoader) return nullptr;

    std::string dotted = name;
    std::replace(dotted.begin(), dotted.end(), '/', '.');
    const jmethodID load = env->GetMethodID(env->GetObjectClass(classLoader), "loadClass",
                                            "(Ljava/lang/String;)Ljava/lang/Class;");
    jobject found = env->CallObjectMethod(classLoader, load, JavaBridge::toJava(dotted));
    return clearException(env) ? nullptr : static_cast<jclass>(found);
}

// The class is kept, since a method's id lives as long as its class.
JavaMethod lookUp(JNIEnv* env, const std::string& javaClass, const std::string& method, const std::string& signature) {
    JavaMethod found;
    if (const jclass type = findClass(env, javaClass)) {
        found.type = static_cast<jclass>(env->NewGlobalRef(type));
        found.id = env->GetStaticMethodID(type, method.c_str(), signature.c_str());
        clearException(env);
    }
    if (!found.id) Log::writeOnce("Warning: no Java method %s.%s%s", javaClass.c_str(), method.c_str(), signature.c_str());
    return found;
}

// Looks each method up once.
JavaMethod findMethod(JNIEnv* env, const std::string& javaClass, const std::string& method, const std::string& signature) {
    static std::mutex mutex;
    static auto* known = new std::map<std::string, JavaMethod>;
    const std::string name = javaClass + "." + method + signature;
    {
        std::lock_guard lock(mutex);
        const auto found = known->find(name);
        if (found != known->end()) return found->second;
    }
    // Asks without the lock, since a Java class that is initialised by this may call back to here.
    const JavaMethod found = lookUp(env, javaClass, method, signature);
    std::lock_guard lock(mutex);
    return (*known)[name] = found;
}

jvalue callStatic(JNIEnv* env, const JavaMethod& method, char result, const jvalue* args) {
    switch (result) {
        case 'V': env->CallStaticVoidMethodA(method.type, method.id, args); return {};
        case 'Z': return {.z = env->CallStaticBooleanMethodA(method.type, method.id, args)};
        case 'I': return {.i = env->CallStaticIntMethodA(method.type, method.id, args)};
        case 'J': return {.j = env->CallStaticLongMethodA(method.type, method.id, args)};
        case 'F': return {.f = env->CallStaticFloatMethodA(method.type, method.id, args)};
        case 'D': return {.d = env->CallStaticDoubleMethodA(method.type, method.id, args)};
        default: return {.l = env->CallStaticObjectMethodA(method.type, method.id, args)};
    }
}
}  // namespace

struct JavaBridge::Table {
    std::mutex mutex;
    std::map<std::string, Method> methods;      // by class, name and signature

    static Table& shared() {
        static auto* table = new Table;
        return *table;
    }
};

std::string JavaBridge::makeSignature(const Values& args, const Value& result) {
    static constexpr const char* kTypes[] = {"V", "Z", "I", "J", "F", "D", "Ljava/lang/String;", "[Ljava/lang/String;", "[I"};
    std::string signature = "(";
    for (const Value& arg : args) signature += kTypes[arg.index()];
    return signature + ")" + kTypes[result.index()];
}

void JavaBridge::add(const std::string& javaClass, const std::string& method, const Values& args, const Value& result,
                     Method function) {
    Table& table = Table::shared();
    std::lock_guard lock(table.mutex);
    table.methods[javaClass + "." + method + makeSignature(args, result)] = std::move(function);
}

void JavaBridge::clear() {
    Table& table = Table::shared();
    std::lock_guard lock(table.mutex);
    table.methods.clear();
}

bool JavaBridge::invoke(const std::string& javaClass, const std::string& method, const Values& args, Value& result) {
    const std::string signature = makeSignature(args, result);
    if (machine) return invokeJava(javaClass, method, signature, args, result);

    Method function;
    {
        Table& table = Table::shared();
        std::lock_guard lock(table.mutex);
        const auto found = table.methods.find(javaClass + "." + method + signature);
        if (found != table.methods.end()) function = found->second;
    }
    if (!function) return false;
    result = function(args);
    return true;
}

bool JavaBridge::invokeJava(const std::string& javaClass, const std::string& method, const std::string& signature,
                            const Values& args, Value& result) {
    JNIEnv* env = getEnv();
    if (!env) return false;
    if (env->PushLocalFrame(static_cast<jint>(args.size()) + 8) != 0) {
        clearException(env);
        return false;
    }

    bool done = false;
    if (const JavaMethod found = findMethod(env, javaClass, method, signature); found.id) {
        std::vector<jvalue> values;
        for (const Value& arg : args) {
            values.push_back(std::visit([](const auto& value) { return toJvalue(value); }, arg));
        }
        const jvalue answer = callStatic(env, found, signature[signature.find(')') + 1], values.data());
        done = !clearException(env);
        if (done) std::visit([&answer](auto& value) { read(answer, value); }, result);
        else Log::writeOnce("Warning: %s.%s threw an exception", javaClass.c_str(), method.c_str());
    }
    env->PopLocalFrame(nullptr);
    return done;
}

// Java's header and Android's differ in the type of the first argument of `AttachCurrentThreadAsDaemon`.
template <class Env>
static JNIEnv* attachThread(jint (JavaVM::*attach)(Env**, void*)) {
    Env* env = nullptr;
    return (machine->*attach)(&env, nullptr) == JNI_OK ? static_cast<JNIEnv*>(env) : nullptr;
}

bool JavaBridge::hasJavaMachine() { return machine != nullptr; }

JNIEnv* JavaBridge::getEnv() {
    if (!machine) return JavaStandIn::getEnv();
    void* env = nullptr;
    if (machine->GetEnv(&env, JNI_VERSION_1_6) == JNI_OK) return static_cast<JNIEnv*>(env);

    // A thread that Java didn't start is attached to it until the thread ends.
    struct Attachment {
        bool on = false;
        ~Attachment() { if (on && machine) machine->DetachCurrentThread(); }
    };
    thread_local Attachment attachment;
    JNIEnv* attached = attachThread(&JavaVM::AttachCurrentThreadAsDaemon);
    attachment.on = attached != nullptr;
    return attached;
}

std::string JavaBridge::toText(jstring text) {
    if (!text) return {};
    JNIEnv* env = getEnv();
    std::vector<jchar> units(env->GetStringLength(text));
    env->GetStringRegion(text, 0, static_cast<jsize>(units.size()), units.data());

    // A Java text may hold only one half of a character that takes two units. Such a half becomes the replacement sign.
    std::u32string points;
    for (size_t i = 0; i < units.size(); ++i) {
        const bool first = units[i] >= 0xD800 && units[i] < 0xDC00;
        const bool second = i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000;
        if (units[i] < 0xD800 || units[i] >= 0xE000) points += units[i];
        else if (!first || !second) points += U'\uFFFD';
        else {
            points += 0x10000 + ((units[i] - 0xD800) << 10) + (units[i + 1] - 0xDC00);
            ++i;
        }
    }
    return Utf8::encode(points);
}

void JavaBridge::throwIllegalState(const char* why) {
    JNIEnv* env = getEnv();
    env->ThrowNew(env->FindClass("java/lang/IllegalStateException"), why);
}

std::vector<std::string> JavaBridge::toTexts(jobjectArray texts) {
    if (!texts) return {};
    JNIEnv* env = getEnv();
    std::vector<std::string> result(env->GetArrayLength(texts));
    for (size_t i = 0; i < result.size(); ++i) {
        const auto text = static_cast<jstring>(env->GetObjectArrayElement(texts, static_cast<jsize>(i)));
        result[i] = toText(text);
        env->DeleteLocalRef(text);
    }
    return result;
}

jstring JavaBridge::toJava(const std::string& text) {
    const std::string valid = utf8::replace_invalid(text);
    std::vector<jchar> units;
    utf8::utf8to16(valid.begin(), valid.end(), std::back_inserter(units));
    return getEnv()->NewString(units.data(), static_cast<jsize>(units.size()));
}

jobjectArray JavaBridge::toJava(const std::vector<std::string>& texts) {
    JNIEnv* env = getEnv();
    const jclass type = env->FindClass("java/lang/String");
    const jobjectArray list = env->NewObjectArray(static_cast<jsize>(texts.size()), type, nullptr);
    env->DeleteLocalRef(type);
    for (size_t i = 0; i < texts.size(); ++i) {
        const jstring text = toJava(texts[i]);
        env->SetObjectArrayElement(list, static_cast<jsize>(i), text);
        env->DeleteLocalRef(text);
    }
    return list;
}

}  // namespace engine

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* loadedBy, void*) {
    engine::machine = loadedBy;
    engine::classLoader = engine::findClassLoader(engine::JavaBridge::getEnv());
    return JNI_VERSION_1_6;
}
