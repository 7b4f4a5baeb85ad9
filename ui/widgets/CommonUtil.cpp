#include "ui/widgets/CommonUtil.h"

std::string CommonUtil::getCoinNumString(int n) {
    std::string text = std::to_string(n);
    const int digits = n < 0 ? 0 : static_cast<int>(text.size());       // negative amounts stay as they are
    for (int index = digits - 3; index > 0; index -= 3) text.insert(index, " ");
    return text;
}
