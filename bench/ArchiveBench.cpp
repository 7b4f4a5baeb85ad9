#include <cstring>
#include <string>

#include <benchmark/benchmark.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "engine/base/AutoreleasePool.h"
#include "framework/archive/LMEncryptRC4.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/json/LMJson.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMData.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

// When the player opens the first level of a pack, the game reads all its 50 levels. Our code decrypts the archive and
// creates containers; rapidjson only creates its own document from the same text. Aim: reading and writing take at
// most twice the time of rapidjson.
// Reading allocates thousands of small objects, which is slow with some C libraries. To measure our own code without
// that, let glibc keep freed blocks in its cache: GLIBC_TUNABLES=glibc.malloc.tcache_count=60000.

using namespace lumaro2d;

namespace {
const std::string kKey = "benchmark";

LMString* text(const char* format, int number) { return LMString::createWithFormat(format, number); }

// The rows of a board as a level holds them: a code for each cell.
LMArray* makeRows(const char* cell, int seed) {
    LMArray* rows = LMArray::create();
    for (int row = 0; row < 9; ++row) {
        std::string cells;
        for (int column = 0; column < 11; ++column) {
            if (column > 0) cells += ',';
            cells += (seed + row * column) % 7 == 0 ? "ct1ra03" : cell;
        }
        rows->add(LMString::create(cells));
    }
    return rows;
}

LMDictionary* makeLayer(const char* cell, int level) {
    LMDictionary* layer = LMDictionary::create();
    layer->set(text("%d", level % 3), "a");
    layer->set(makeRows(cell, level), "b");
    return layer;
}

LMDictionary* makeLevel(int level) {
    LMDictionary* colours = LMDictionary::create();
    for (int colour = 1; colour <= 5; ++colour) colours->set(LMNumber::create(20 + colour), std::to_string(colour));

    LMDictionary* page = LMDictionary::create();
    for (const char* key : {"a", "b", "c", "d", "e", "f", "j", "k", "l", "m"}) page->set(text("%d", level % 12), key);
    LMDictionary* layers = LMDictionary::create();
    for (const char* key : {"1", "2"}) layers->set(makeLayer("001", level), key);
    page->set(makeLayer("3", level), "h");
    page->set(layers, "i");
    page->set(colours, "o");

    LMDictionary* pages = LMDictionary::create();
    pages->set(page, "1");
    LMDictionary* made = LMDictionary::create();
    made->set(text("%d", 20 + level % 10), "a");
    made->set(text("%d", 1), "b");
    made->set(pages, "l");
    return made;
}

LMDictionary* makePack() {
    LMDictionary* pack = LMDictionary::create();
    for (int level = 1; level <= 50; ++level) pack->set(makeLevel(level), std::to_string(level));
    return pack;
}

void report(benchmark::State& state, size_t bytes) {
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * bytes));
}

void readArchive(benchmark::State& state) {
    const engine::AutoreleasePool pool;
    LMData* archive = LMJson::writeData(makePack());
    LMEncryptRC4::encrypt(archive, kKey);
    LMData copy;                                // reading deciphers it in place
    copy.resize(archive->size());
    for (auto _ : state) {
        const engine::AutoreleasePool perRead;
        std::memcpy(copy.bytes(), archive->bytes(), archive->size());
        benchmark::DoNotOptimize(LMKeyedArchiver::unarchiveDictionaryWithData(&copy, kKey));
    }
    report(state, archive->size());
}

void readRapidjson(benchmark::State& state) {
    const engine::AutoreleasePool pool;
    const std::string json = LMJson::writeJson(makePack())->getString();
    for (auto _ : state) {
        rapidjson::Document document;
        benchmark::DoNotOptimize(document.Parse(json.c_str()).HasParseError());
    }
    report(state, json.size());
}

void writeArchive(benchmark::State& state) {
    const engine::AutoreleasePool pool;
    const LMDictionary* pack = makePack();
    LMData archive;
    for (auto _ : state) {
        LMJson::writeData(pack, archive);
        LMEncryptRC4::encrypt(&archive, kKey);
    }
    report(state, archive.size());
}

void writeRapidjson(benchmark::State& state) {
    const engine::AutoreleasePool pool;
    rapidjson::Document document;
    document.Parse(LMJson::writeJson(makePack())->getCString());
    size_t size = 0;
    for (auto _ : state) {
        rapidjson::StringBuffer buffer;
        rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
        document.Accept(writer);
        size = buffer.GetSize();
    }
    report(state, size);
}
}  // namespace

BENCHMARK(readArchive)->Unit(benchmark::kMicrosecond);
BENCHMARK(readRapidjson)->Unit(benchmark::kMicrosecond);
BENCHMARK(writeArchive)->Unit(benchmark::kMicrosecond);
BENCHMARK(writeRapidjson)->Unit(benchmark::kMicrosecond);
