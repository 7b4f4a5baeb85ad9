#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include <jni.h>

namespace engine {

// Calls static methods of the Java host. The Java signature is made from the C++ types, so each argument must have
// exactly the method's type: bool, int, int64_t, float, double, std::string or std::vector<std::string>; a result may
// also be void or std::vector<int>. Without a Java machine only methods exist that `provide` was given. A method that
// isn't there does nothing and answers false, 0, empty text or an empty list. Any thread may call.
class JavaBridge {
public:
    // JavaBridge::call<bool>("Ads/AdManager", "staticShowAdVideo", muted, true) calls the method of signature (ZZ)Z.
    template <class Result = void, class... Args>
    static Result call(const std::string& javaClass, const std::string& method, const Args&... args);

    // Calls a method without a result. False when it doesn't exist or has thrown: then Java won't call back later.
    template <class... Args>
    static bool tryCall(const std::string& javaClass, const std::string& method, const Args&... args);

    // Without a Java machine, calls this lambda in place of the Java method with the same types, until `clear`.
    template <class Function>
    static void provide(const std::string& javaClass, const std::string& method, Function function);
    static void clear();

    static bool hasJavaMachine();

    // The Java environment of this thread. Without a Java machine it is a small one that knows texts and arrays, enough
    // to call exported functions; its objects live until the thread's autorelease pool drains.
    static JNIEnv* getEnv();

    // Throws an IllegalStateException into Java, as soon as the running exported function returns.
    static void throwIllegalState(const char* why);

    static std::string toText(jstring text);                            // null gives ""
    static std::vector<std::string> toTexts(jobjectArray texts);        // null elements give ""
    static jstring toJava(const std::string& text);
    static jobjectArray toJava(const std::vector<std::string>& texts);

private:
    // An argument or a result. `makeSignature` lists the Java types in the same order; the first one is void.
    using Value = std::variant<std::monostate, bool, int, int64_t, float, double, std::string,
                               std::vector<std::string>, std::vector<int>>;
    using Values = std::vector<Value>;
    using Method = std::function<Value(const Values&)>;

    struct Table;

    template <class Type>
    using Stored = std::conditional_t<std::is_void_v<Type>, std::monostate, std::decay_t<Type>>;

    template <class Type>
    static Value toValue(const Type& value);
    template <class Result, class... Args, size_t... Index>
    static Method wrap(std::function<Result(Args...)> function, std::index_sequence<Index...>);
    template <class Result, class... Args>
    static void add(const std::string& javaClass, const std::string& method, std::function<Result(Args...)> function);

    static void add(const std::string& javaClass, const std::string& method, const Values& args, const Value& result,
                    Method function);
    static std::string makeSignature(const Values& args, const Value& result);
    // `result` already has the type that the method returns. False when the method isn't there or threw; then `result`
    // is as it was.
    static bool invoke(const std::string& javaClass, const std::string& method, const Values& args, Value& result);
    static bool invokeJava(const std::string& javaClass, const std::string& method, const std::string& signature,
                           const Values& args, Value& result);
};

template <class Result, class... Args>
Result JavaBridge::call(const std::string& javaClass, const std::string& method, const Args&... args) {
    Value answer(std::in_place_type<Stored<Result>>);
    invoke(javaClass, method, {toValue(args)...}, answer);
    if constexpr (!std::is_void_v<Result>) return std::get<Result>(std::move(answer));
}

template <class... Args>
bool JavaBridge::tryCall(const std::string& javaClass, const std::string& method, const Args&... args) {
    Value none;
    return invoke(javaClass, method, {toValue(args)...}, none);
}

template <class Function>
void JavaBridge::provide(const std::string& javaClass, const std::string& method, Function function) {
    add(javaClass, method, std::function(std::move(function)));
}

template <class Type>
JavaBridge::Value JavaBridge::toValue(const Type& value) {
    static_assert(!std::is_same_v<Type, std::vector<int>>, "a list of numbers is only a result");
    if constexpr (std::is_array_v<Type>) return Value(std::in_place_type<std::string>, value);  // a literal
    else return Value(std::in_place_type<Type>, value);
}

template <class Result, class... Args, size_t... Index>
JavaBridge::Method JavaBridge::wrap(std::function<Result(Args...)> function, std::index_sequence<Index...>) {
    return [function = std::move(function)]([[maybe_unused]] const Values& args) -> Value {
        if constexpr (std::is_void_v<Result>) {
            function(std::get<Stored<Args>>(args[Index])...);
            return {};
        } else {
            return Value(std::in_place_type<Stored<Result>>, function(std::get<Stored<Args>>(args[Index])...));
        }
    };
}

template <class Result, class... Args>
void JavaBridge::add(const std::string& javaClass, const std::string& method, std::function<Result(Args...)> function) {
    add(javaClass, method, {Value(std::in_place_type<Stored<Args>>)...}, Value(std::in_place_type<Stored<Result>>),
        wrap(std::move(function), std::index_sequence_for<Args...>()));
}

}  // namespace engine
