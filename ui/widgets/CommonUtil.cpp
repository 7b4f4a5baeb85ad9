#include "ui/widgets/CommonUtil.h"

std::string CommonUtil::getCoinNumString(int n) {
    std::string text = std::to_string(n);
    const int digits = n < 0 ? 0 : static_cast<int>(text.size());       // negative amounts stay as they are
    for (int place = digits - 3; place > 0; place -= 3) text.insert(place, " ");
    return text;
}
