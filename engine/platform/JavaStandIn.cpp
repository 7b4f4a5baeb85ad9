#include "engine/platform/JavaStandIn.h"

#include <algorithm>
#include <type_traits>
#include <vector>

#include "engine/base/Vector.h"

namespace engine {

namespace {
struct JavaObject : Ref {
    static JavaObject* create() { return finishCreate(new JavaObject, true); }

    std::vector<jchar> text;
    Vector<JavaObject*> elements;
};

JavaObject* toObject(jobject object) { return reinterpret_cast<JavaObject*>(object); }

template <class Type>
Type toReference(JavaObject* object) { return reinterpret_cast<Type>(object); }

using Functions = std::remove_cvref_t<decltype(*JNIEnv::functions)>;       // Java and Android name it differently

Functions makeFunctions() {
    Functions functions{};
    functions.FindClass = [](JNIEnv*, const char*) { return toReference<jclass>(JavaObject::create()); };
    functions.DeleteLocalRef = [](JNIEnv*, jobject) {};
    functions.ThrowNew = [](JNIEnv*, jclass, const char*) { return JNI_OK; };

    functions.NewString = [](JNIEnv*, const jchar* text, jsize length) {
        auto* object = JavaObject::create();
        object->text.assign(text, text + length);
        return toReference<jstring>(object);
    };
    functions.GetStringLength = [](JNIEnv*, jstring text) { return static_cast<jsize>(toObject(text)->text.size()); };
    functions.GetStringRegion = [](JNIEnv*, jstring text, jsize start, jsize length, jchar* into) {
        std::copy_n(toObject(text)->text.begin() + start, length, into);
    };

    functions.NewObjectArray = [](JNIEnv*, jsize length, jclass, jobject initial) {
        auto* object = JavaObject::create();
        for (jsize i = 0; i < length; ++i) object->elements.add(toObject(initial));
        return toReference<jobjectArray>(object);
    };
    functions.GetArrayLength = [](JNIEnv*, jarray list) { return static_cast<jsize>(toObject(list)->elements.size()); };
    functions.GetObjectArrayElement = [](JNIEnv*, jobjectArray list, jsize index) {
        return toReference<jobject>(toObject(list)->elements.at(index));
    };
    functions.SetObjectArrayElement = [](JNIEnv*, jobjectArray list, jsize index, jobject element) {
        toObject(list)->elements.set(index, toObject(element));
    };
    return functions;
}
}  // namespace

JNIEnv* JavaStandIn::getEnv() {
    static const Functions functions = makeFunctions();
    static JNIEnv env{&functions};
    return &env;
}

}  // namespace engine
