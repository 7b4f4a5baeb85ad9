#pragma once

#include <utility>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace engine {

// A finger on the screen, or the pressed mouse, from its first contact to its last. Locations are world points.
class Touch : public Ref {
public:
    int getId() const { return id; }
    Vec2 getLocation() const { return location; }
    Vec2 getStartLocation() const { return startLocation; }
    Vec2 getPreviousLocation() const { return previousLocation; }       // before the latest move

    // From here on for the engine's own use.
    Touch(int id, const Vec2& point) : id(id), startLocation(point), previousLocation(point), location(point) {}
    void setLocation(const Vec2& point) { previousLocation = std::exchange(location, point); }

private:
    int id;
    Vec2 startLocation, previousLocation, location;
};

}  // namespace engine
