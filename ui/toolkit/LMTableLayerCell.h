#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace lumaro2d {

// A row of a table. It can have a background that shows while the row is touched or selected.
class LMTableLayerCell : public engine::Node {
public:
    static LMTableLayerCell* create(const std::string& reuseIdentifier);
    using engine::Node::init;
    virtual bool init(const std::string& reuseIdentifier);

    const std::string& getReuseIdentifier() const { return reuseIdentifier; }

    // The background of the cell while it is touched or selected. The node gets the size of the cell, and is shown
    // with the opacity that it has now. Null removes the old background.
    void setSelectedBGNode(engine::Node* node);
    engine::Node* getSelectedBGNode() const { return selectedBG; }

    virtual void setSelected(bool selected, bool animated);
    bool getIsSelected() const { return isSelected; }

    void setContentSize(const engine::Size& size) override;

private:
    std::string reuseIdentifier;
    engine::RefPtr<engine::Node> selectedBG;
    uint8_t selectedBGOpacity = 255;
    bool isSelected = false;
};

}  // namespace lumaro2d
