#pragma once

#include <filesystem>
#include <numeric>
#include <string>
#include <vector>

#include "desktop/host/HttpServer.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/date/LMDate.h"
#include "framework/date/LMDateOnline.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/json/LMJsonWriter.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"
#include "tests/framework/Device.h"
#include "tests/services/SaveTest.h"

// A fixture with a new player. A test writes the packs, which are the game's configuration files, and sets the time
// that the servers tell.
class RecordsTest : public SaveTest {
protected:
    RecordsTest() { engine::Files::setAssetRoot(folder.getPath()); }
    ~RecordsTest() override { engine::Files::setAssetRoot(ASSETS_FOLDER); }

    static lumaro2d::LMDictionary* parse(const std::string& json) {
        auto* object = lumaro2d::LMJson::parseJson(json, false);
        return object ? object->dictionaryValue() : nullptr;
    }

    static std::string describe(lumaro2d::LMDictionary* dictionary) {
        return lumaro2d::LMJsonWriter::writeJson(dictionary)->getString();
    }

    // Repeats the pattern for each id, separated by commas, with the id in place of every "#".
    static std::string forEachID(const std::vector<int>& ids, const std::string& pattern) {
        std::string text;
        for (int id : ids) {
            if (!text.empty()) text += ',';
            for (char letter : pattern) text += letter == '#' ? std::to_string(id) : std::string(1, letter);
        }
        return text;
    }

    static std::vector<int> range(int first, int last) {
        std::vector<int> ids(last - first + 1);
        std::iota(ids.begin(), ids.end(), first);
        return ids;
    }

    void writePack(const std::string& name, const std::string& json) {
        auto* content = parse(json);
        ASSERT_NE(content, nullptr) << json;
        const std::string path = folder.write("Config/" + name, "");
        ASSERT_TRUE(lumaro2d::LMKeyedArchiver::archiveDictionaryToFile(content, path, kGameEncryptKey));
    }

    // Sets the time that the game gets from its servers. From then on it runs with the clock of the test.
    static void setServerTime(double seconds) {
        HttpServer server([=](const std::string&) {
            return HttpServer::Reply{R"({"servertimestamp": )" + std::to_string(int64_t(seconds * 1000)) + "}"};
        });
        lumaro2d::LMDateOnline::setServers({"http://" + server.getAddress()});
        lumaro2d::LMDateOnline::updateServerTime(5);
        runFramesUntil([] { return !lumaro2d::LMDateOnline::isUpdating(); });
        ASSERT_NEAR(lumaro2d::LMDateOnline::serverDate()->getSecondsSince1970(), seconds, 0.01);
    }

    // Moves only the device's clock, as a player can.
    static void setDeviceClock(double now) { engine::Clock::freeze(now); }

    // Starts the game again without any saved file.
    void startAnew() {
        restart();
        for (const auto& file : std::filesystem::directory_iterator(folder.getPath())) {
            if (file.is_regular_file()) std::filesystem::remove(file);
        }
    }

    // Starts the game again without saving first. It reads its packs anew.
    void restartWithNewPacks() {
        restart();
        DataConfig::reset();
    }
};
