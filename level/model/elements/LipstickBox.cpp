#include "level/model/elements/LipstickBox.h"

std::string LipstickBoxData::getFrameName() const {
    return isClosed ? "GameElement/LipstickBox/lipstickbox_closed.png" : "GameElement/LipstickBox/lipstickbox.png";
}
